import { Refusal } from "./refusal";
import { shopAnswer, translate } from "./shopAnswers";
import { createToken, readToken } from "./tokens";
import type { Account, Backend, Chat, ChatMember, ChatMessage, Reservation } from "./types";

const ANSWER_MS = { soon: 2000, late: 20_000 };

export const chatUserId = (account: Account): string => `user-${account.id}`;

/** Adds the customer to the booking's chat, which is made if there is none. */
export function startChat(backend: Backend, account: Account, reservation: Reservation): Chat {
  const { id, store } = reservation;
  const url = `luggage_reservation_${id}`;
  const chat: Chat = backend.chats.get(url) ?? {
    url,
    reservationId: id,
    shop: { id: `store-${store.id}`, name: store.name },
    customers: [],
    startedAt: backend.clock.now(),
    messages: [],
    removed: [],
    isClosed: false,
  };
  backend.chats.set(url, chat);
  const customer = { id: chatUserId(account), name: account.firstName };
  if (!chat.customers.some((each) => each.id === customer.id)) chat.customers.push(customer);
  return chat;
}

export const membersOf = ({ shop, customers }: Chat): ChatMember[] => [shop, ...customers];

/** Returns the chat if this person is a member of it. */
export function chatFor(backend: Backend, memberId: string | null, url: string): Chat {
  const chat = backend.chats.get(url);
  if (!chat || chat.isClosed) throw new Refusal("chat_not_found");
  if (!membersOf(chat).some(({ id }) => id === memberId)) throw new Refusal("not_a_member");
  return chat;
}

type Draft = Partial<Pick<ChatMessage, "file" | "parentId" | "requestId" | "translations">> & {
  text: string;
};

/** Adds a message. If it is sent again with the same request id, it is not added twice. */
export function postMessage(
  backend: Backend,
  chat: Chat,
  senderId: string,
  draft: Draft,
): ChatMessage {
  const requestId = draft.requestId ?? "";
  const earlier = chat.messages.find(
    (each) => requestId && each.requestId === requestId && each.senderId === senderId,
  );
  if (earlier) return earlier;
  const at = nextInstant(backend, chat);
  const message: ChatMessage = {
    file: null,
    parentId: null,
    translations: {},
    ...draft,
    id: at,
    requestId,
    senderId,
    sentAt: at,
    changedAt: at,
  };
  chat.messages.push(message);
  backend.onChat(chat, { kind: "posted", message });
  if (senderId !== chat.shop.id) letShopAnswer(backend, chat);
  return message;
}

export function editMessage(
  backend: Backend,
  chat: Chat,
  senderId: string,
  id: number,
  text: string,
) {
  const message = ownMessage(chat, senderId, id);
  // Remove the translations: they no longer fit, and edits don't ask for new ones.
  Object.assign(message, { text, translations: {}, changedAt: nextInstant(backend, chat) });
  backend.onChat(chat, { kind: "edited", message });
  return message;
}

export function removeMessage(backend: Backend, chat: Chat, senderId: string, id: number): void {
  const message = ownMessage(chat, senderId, id);
  chat.messages.splice(chat.messages.indexOf(message), 1);
  chat.removed.push({ id, at: nextInstant(backend, chat) });
  backend.onChat(chat, { kind: "removed", message });
}

/** Sends what somebody has typed on the sandbox's page for shops. */
export function writeAsShop(backend: Backend, chat: Chat, text: string): void {
  const languages = ["en", "de", "es", "fr", "it", "ja", "ko", "pl", "pt", "ru", "zh"];
  const own = shopLanguage(backend, chat);
  const translations = translate(
    text,
    languages.filter((language) => language !== own),
  );
  postMessage(backend, chat, chat.shop.id, { text, translations });
}

function letShopAnswer(backend: Backend, chat: Chat): void {
  const { shopAnswers } = backend.switches;
  if (shopAnswers === "never") return;
  backend.clock.later(ANSWER_MS[shopAnswers], () => {
    if (backend.chats.get(chat.url) !== chat || chat.isClosed) return;
    const turn = chat.messages.filter(({ senderId }) => senderId === chat.shop.id).length;
    postMessage(backend, chat, chat.shop.id, shopAnswer(turn, shopLanguage(backend, chat)));
  });
}

const shopLanguage = ({ reservations }: Backend, { reservationId }: Chat) =>
  reservations.get(reservationId)?.store.locale.slice(0, 2) ?? "en";

function ownMessage(chat: Chat, senderId: string, id: number): ChatMessage {
  const message = chat.messages.find((each) => each.id === id && each.senderId === senderId);
  if (!message) throw new Refusal("message_not_found");
  return message;
}

/**
 * Returns a later time than that of all earlier changes. Otherwise an app that asks for "everything
 * since" might miss one.
 */
function nextInstant({ clock }: Backend, { startedAt, messages, removed }: Chat): number {
  const latest = [
    startedAt,
    ...messages.map(({ changedAt }) => changedAt),
    ...removed.map(({ at }) => at),
  ];
  return Math.max(Math.round(clock.now()), Math.max(...latest) + 1);
}

type TokenUse = "chat" | "chat-session";

/** Makes the token by which the back end tells the chat service who somebody is. */
export function chatToken(backend: Backend, userId: string, use: TokenUse): string {
  const { clock, switches, tokenGeneration } = backend;
  const exp = Math.floor(clock.now() / 1000) + switches.tokenLifetimeSeconds;
  return createToken({ use, sub: userId, exp, gen: tokenGeneration.access });
}

/** Returns the id of the token's user. Returns null if the token is expired, revoked or forged. */
export function readChatToken(backend: Backend, token: string, use: TokenUse): string | null {
  const claims = readToken(token);
  if (claims?.use !== use || claims.gen !== backend.tokenGeneration.access) return null;
  return Number(claims.exp) * 1000 > backend.clock.now() ? String(claims.sub) : null;
}
