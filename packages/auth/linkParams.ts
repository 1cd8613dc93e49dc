import { emailExp } from "@tarvik/utils/emailExp";
import { getEmailFromLink } from "@tarvik/utils/getEmailFromLink";

import { AuthMethods } from "./authError";
import type { CodeDestination } from "./LoginWithCodeForm";

type Params = Record<string, unknown>;

const toText = (value: unknown) => (value === undefined || value === null ? "" : String(value));

/** If a link doesn't encode the "+", it arrives as a blank. */
const toPhone = (value: unknown) =>
  toText(value)
    .trim()
    .replace(/^\+?(?=\d)/, "+");

function toDestination(email: string, phone: string): CodeDestination | undefined {
  if (email) return { destination: email, authMethod: AuthMethods.Email };
  return phone ? { destination: phone, authMethod: AuthMethods.Phone } : undefined;
}

/** Where to send a code, if a link asks for one. */
export const readCodeRequest = ({ requestForEmail, requestForPhone }: Params) =>
  toDestination(getEmailFromLink(requestForEmail), toPhone(requestForPhone));

/** The code that a link contains. */
export function readLinkCode({ email, phone, verification_code: given }: Params) {
  const to = toDestination(getEmailFromLink(email), toPhone(phone));
  const code = toText(given);
  return to && code ? { ...to, code } : undefined;
}

/** Where the last code was sent, as the page's address says. This is needed after a reload. */
export function readSentCode({ codeSentTo, authMethod }: Params): CodeDestination | undefined {
  const destination = toText(codeSentTo);
  const isPhone = /^\+\d+$/.test(destination);
  if (!isPhone && !emailExp.test(destination)) return undefined;
  const isByPhone = isPhone || authMethod === AuthMethods.Phone;
  return { destination, authMethod: isByPhone ? AuthMethods.Phone : AuthMethods.Email };
}
