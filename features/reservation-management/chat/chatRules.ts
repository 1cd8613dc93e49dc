import type { ChatMessage } from "@tarvik/chat/types";
import { DateTime } from "@tarvik/utils/dateTime";

export interface MessageRow {
  message: ChatMessage;
  isOwn: boolean;
  /** The first message of a day stands under its date. */
  startsDay: boolean;
  /** Neighbours by one sender within a minute form a group, with one name and one time. */
  isFirstOfGroup: boolean;
  isLastOfGroup: boolean;
}

const minuteOf = ({ sentAt }: ChatMessage) => Math.floor(sentAt / 60_000);

function isGroup(a: ChatMessage | undefined, b: ChatMessage | undefined) {
  if (!a || !b) return false;
  // How it went with a message that hasn't arrived stands below that very message.
  if (a.state !== "sent" || b.state !== "sent") return false;
  return a.sender?.id === b.sender?.id && minuteOf(a) === minuteOf(b);
}

/** How the messages stand on the screen, with days as on this device. */
export function toRows(messages: ChatMessage[], userId: string): MessageRow[] {
  const dayOf = (message: ChatMessage | undefined) =>
    message && DateTime.fromMillis(message.sentAt).toISODate();
  return messages.map((message, index) => {
    const before = messages[index - 1];
    return {
      message,
      isOwn: message.sender?.id === userId,
      startsDay: dayOf(message) !== dayOf(before),
      isFirstOfGroup: !isGroup(before, message),
      isLastOfGroup: !isGroup(message, messages[index + 1]),
    };
  });
}

interface Languages {
  isOn: boolean;
  language: string;
  storeLocale: string | null | undefined;
}

/** Into which languages the customer's messages are to be translated. */
export function getTranslationTargets({ isOn, language, storeLocale }: Languages) {
  const storeLanguage = storeLocale?.slice(0, 2) || "en";
  return isOn && storeLanguage !== language ? [storeLanguage] : [];
}

/** What was typed last, with what never arrived before it: sending the one gives up the other. */
export const joinDrafts = (unsent: string, typed = "") =>
  typed.includes(unsent) ? typed : [unsent, typed].filter(Boolean).join("\n");

/** Up to the punctuation behind it; words of many languages follow without a space. */
const LINK = /https?:\/\/[!-~]+?(?=[.,;:!?'")\]]*(?:[^!-~]|$))/gi;

/** A message in pieces, of which every second one is a link. */
export function splitAtLinks(text: string) {
  const links = text.match(LINK) ?? [];
  return text.split(LINK).flatMap((words, index) => [words, ...links.slice(index, index + 1)]);
}
