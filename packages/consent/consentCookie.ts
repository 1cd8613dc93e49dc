import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

import type { ConsentPreferences } from "./preferences";

const KEY = PersistencyKeys.COOKIE_PREFERENCES;
const MAX_AGE_S = 365 * 24 * 60 * 60;

export interface StoredConsent {
  destinations: Record<string, boolean>;
  custom: ConsentPreferences;
}

export type CookieAttributes = Record<string, string>;

export function readConsent(): StoredConsent | undefined {
  const entry = document.cookie.split("; ").find((cookie) => cookie.startsWith(`${KEY}=`));
  try {
    const consent = JSON.parse(decodeURIComponent(entry?.slice(KEY.length + 1) ?? "null"));
    return consent?.custom && consent.destinations ? consent : undefined;
  } catch {
    // The cookie contains something else, so ask the visitor again.
    return undefined;
  }
}

export function writeConsent(consent: StoredConsent, attributes: CookieAttributes = {}) {
  const all = { path: "/", "max-age": String(MAX_AGE_S), sameSite: "strict", ...attributes };
  const value = encodeURIComponent(JSON.stringify(consent));
  document.cookie = [
    `${KEY}=${value}`,
    ...Object.entries(all).map(([name, text]) => `${name}=${text}`),
  ].join("; ");
}
