import { deleteBagPicture, keepFile, saveBagPicture } from "../bagPictures";
import { chatToken, chatUserId, startChat } from "../chats";
import { Refusal } from "../refusal";
import { changeableReservation, isOwner } from "../reservations";
import { done, type Resolvers, signedIn } from "./context";

export const queries: Resolvers = {
  generateChatSessionToken: (_, context) =>
    chatToken(context.backend, chatUserId(signedIn(context)), "chat"),
  supportConversations: (_, { backend, caller }) =>
    backend.conversations.filter(({ reservationId }) => {
      const reservation = backend.reservations.get(reservationId);
      return reservation && isOwner(caller.account, reservation);
    }),
};

export const mutations: Resolvers = {
  startReservationChat: ({ input }, context) => {
    const { backend, caller } = context;
    const account = signedIn(context);
    const reservation = changeableReservation(backend, caller, input.reservationId);
    if (!reservation.store.chatEnabled) throw new Refusal("chat_not_enabled");
    return { channelUrl: startChat(backend, account, reservation).url };
  },
  createReservationConversation: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    const reason: string = input.reason;
    const conversation = { id: `conversation_${backend.random.text(8)}`, reservationId, reason };
    backend.conversations.push(conversation);
    return { conversation };
  },
  saveProofPicture: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    keepFile(backend, input.externalId ?? "");
    const at = backend.clock.date().toISOString();
    const text = `${input.reason}: ${input.externalId}`;
    backend.received.push({ kind: "proof-picture", reservationId, text, at });
    return { status: "ok" };
  },
  saveBagPicture: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    saveBagPicture(backend, reservation, input.externalId ?? "");
    return done;
  },
  deleteBagPicture: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    deleteBagPicture(backend, reservation, input.fileId);
    return done;
  },
  reportPartnerAskedCash: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    const at = backend.clock.date().toISOString();
    backend.received.push({ kind: "cash-report", reservationId, text: input.details ?? "", at });
    return done;
  },
};
