/*
 * Lets someone play the shop in its chats with customers. A known chat url gives that conversation
 * with a reply form, and everything else gives the list. The form posts the same two fields that
 * serveChat reads, which looks the chat up again by its url before writing. While a conversation
 * is open, its script fetches the same address twice a second and swaps in the message list alone,
 * so a half-typed reply stays.
 */
import { writeAsShop } from "../../server/chats";
import { Refusal } from "../../server/refusal";
import type { Backend, Chat, ChatMessage } from "../../server/types";
import { escape, page } from "./layout";

/** The page for a shop's staff: all chats, or one of them. */
export function chatsPage({ chats, reservations }: Backend, url: string | null): string {
  const chat = chats.get(url ?? "");
  if (!chat) {
    // A Map keeps insertion order, so reversing a copy puts the chat added last on top.
    const entries = [...chats.values()].reverse().map((each) => {
      const code = reservations.get(each.reservationId)?.reservationCode ?? "";
      const last = each.messages.at(-1)?.text ?? "Nothing written yet.";
      // The url serves as the key of the chat, so it is encoded to come back unchanged from the
      // query string.
      return `<p class="entry"><a href="/chats?chat=${encodeURIComponent(each.url)}">
${escape(each.shop.name)}, booking ${code}</a> <span class="soft">${escape(last)}</span></p>`;
    });
    const none = '<p class="lead">No customer has opened one yet.</p>';
    return page(null, "Chats", `<h1>Chats with shops</h1>${entries.join("") || none}`);
  }
  return page(
    null,
    chat.shop.name,
    `<h1>${escape(chat.shop.name)}</h1>
<section class="card" id="messages" role="log">${chat.messages
      .map((message) => messageRow(chat, message))
      .join("")}</section>
<form class="row" method="post"><input type="hidden" name="chat" value="${escape(chat.url)}">
<input name="text" aria-label="Message" placeholder="Write as the shop" required autofocus
autocomplete="off"><button class="button main">Send</button></form>
<script>
setInterval(async () => {
  const text = await (await fetch(location.href)).text();
  const next = new DOMParser().parseFromString(text, "text/html").getElementById("messages");
  const shown = document.getElementById("messages");
  if (next && next.innerHTML !== shown.innerHTML) shown.innerHTML = next.innerHTML;
}, 500);
</script>`,
  );
}

function messageRow({ shop, customers }: Chat, message: ChatMessage): string {
  const { senderId, text, file, translations } = message;
  const sender = [shop, ...customers].find(({ id }) => id === senderId)?.name || "Customer";
  // Translations are shown only under what customers wrote, not under the shop's own messages.
  const others = senderId === shop.id ? [] : Object.values(translations);
  const what = file ? `Sent ${file.name}` : text;
  return `<div class="entry"><div><h2>${escape(sender)}</h2><p>${escape(what)}</p>${others
    .map((translation) => `<p class="soft">${escape(translation)}</p>`)
    .join("")}</div></div>`;
}

/**
 * A missing text is refused with the same code as an unknown chat.
 */
export function serveChat(backend: Backend, { chat: url, text }: { chat?: string; text?: string }) {
  const chat = backend.chats.get(url ?? "");
  if (!chat || !text) throw new Refusal("chat_not_found");
  writeAsShop(backend, chat, text);
}
