import type { ChatMessage } from "@tarvik/chat/types";
import { DateTime } from "@tarvik/utils/dateTime";

export interface MessageRow {
  message: ChatMessage;
  isOwn: boolean;
  /** The first message of a day, above which the date stands. */
  startsDay: boolean;
  /** Messages that one sender wrote within a minute form a group, with one name and one time. */
  isFirstOfGroup: boolean;
  isLastOfGroup: boolean;
}

const minuteOf = ({ sentAt }: ChatMessage) => Math.floor(sentAt / 60_000);

function isGroup(a: ChatMessage | undefined, b: ChatMessage | undefined) {
  if (!a || !b) return false;
  // A message that isn't sent yet is in no group, so that its state stands right below it.
  if (a.state !== "sent" || b.state !== "sent") return false;
  return a.sender?.id === b.sender?.id && minuteOf(a) === minuteOf(b);
}

/** Arranges the messages for the screen. A day is one in the device's time zone. */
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

/**
 * Puts text that was never sent before what was typed since. Sending the draft deletes both, so
 * neither may be missing from it.
 */
export const joinDrafts = (unsent: string, typed = "") =>
  typed.includes(unsent) ? typed : [unsent, typed].filter(Boolean).join("\n");

/**
 * A link ends before punctuation, and where letters follow that no link has: some languages write
 * on without a space.
 */
const LINK = /https?:\/\/[!-~]+?(?=[.,;:!?'")\]]*(?:[^!-~]|$))/gi;

/** Splits a message into text and links. Every second piece is a link. */
export function splitAtLinks(text: string) {
  const links = text.match(LINK) ?? [];
  return text.split(LINK).flatMap((words, index) => [words, ...links.slice(index, index + 1)]);
}
