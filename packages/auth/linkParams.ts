import { emailExp } from "@tarvik/utils/emailExp";
import { getEmailFromLink } from "@tarvik/utils/getEmailFromLink";

import { AuthMethods } from "./authError";
import type { CodeDestination } from "./LoginWithCodeForm";

type Params = Record<string, unknown>;

const toText = (value: unknown) => (value === undefined || value === null ? "" : String(value));

/** A link's "+" reaches us as a blank when it wasn't encoded. */
const toPhone = (value: unknown) =>
  toText(value)
    .trim()
    .replace(/^\+?(?=\d)/, "+");

function toDestination(email: string, phone: string): CodeDestination | undefined {
  if (email) return { destination: email, authMethod: AuthMethods.Email };
  return phone ? { destination: phone, authMethod: AuthMethods.Phone } : undefined;
}

/** Where a link wants a code sent. */
export const readCodeRequest = ({ requestForEmail, requestForPhone }: Params) =>
  toDestination(getEmailFromLink(requestForEmail), toPhone(requestForPhone));

/** A code that a link brings along. */
export function readLinkCode({ email, phone, verification_code: given }: Params) {
  const to = toDestination(getEmailFromLink(email), toPhone(phone));
  const code = toText(given);
  return to && code ? { ...to, code } : undefined;
}

/** Where the code went that the person is about to type. */
export function readSentCode({ codeSentTo, authMethod }: Params): CodeDestination | undefined {
  const destination = toText(codeSentTo);
  const isPhone = /^\+\d+$/.test(destination);
  if (!isPhone && !emailExp.test(destination)) return undefined;
  const isByPhone = isPhone || authMethod === AuthMethods.Phone;
  return { destination, authMethod: isByPhone ? AuthMethods.Phone : AuthMethods.Email };
}
