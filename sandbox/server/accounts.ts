/*
 * Holds the rules for customer accounts and signs their owners in. Sign-in by phone or e-mail
 * needs a code sent earlier to the same destination; social sign-in and registration need none.
 * When they succeed, these ways in end in issueTokens, whose access token authenticate checks
 * later and whose refresh token refreshTokens exchanges. Accounts, codes, used refresh tokens and
 * token generations live on the shared Backend.
 */
import { parsePhoneNumberFromString } from "libphonenumber-js/max";

import { send } from "./outbox";
import { Refusal } from "./refusal";
import { createToken, decodeClaims, readToken } from "./tokens";
import type { Account, Backend } from "./types";

const CODE_LIFETIME_MS = 10 * 60_000;
const MAX_WRONG_TRIES = 5;

export type LoginData = { accessToken: string; refreshToken: string; expiry: number };

const normaliseEmail = (email: string | null | undefined) => email?.trim().toLowerCase() || null;
const normalisePhone = (phone: string | null | undefined) => phone?.replace(/[^+\d]/g, "") || null;

export function findByEmail(backend: Backend, email: string | null | undefined): Account | null {
  const wanted = normaliseEmail(email);
  // Without this check, a search for null would match the first account that has no address, such
  // as a deleted one.
  if (!wanted) return null;
  for (const account of backend.accounts.values()) if (account.email === wanted) return account;
  return null;
}

export function findByPhone(backend: Backend, phone: string | null | undefined): Account | null {
  const wanted = normalisePhone(phone);
  if (!wanted) return null;
  for (const account of backend.accounts.values()) if (account.phone === wanted) return account;
  return null;
}

export function createAccount(backend: Backend, given: Partial<Account>): Account {
  // The order matters: given values replace the defaults, and the normalised address and number
  // come last so that they replace the raw ones. Duplicates aren't looked for here; register and
  // signInBySocial search before they call.
  const account: Account = {
    id: `user_${backend.random.text(12)}`,
    emailVerified: false,
    phoneVerified: false,
    firstName: "",
    lastName: "",
    locale: null,
    registrationCompleted: true,
    allowsMarketing: false,
    cards: [],
    hasPaypal: false,
    credits: [],
    coupons: [],
    redeemed: [],
    referralCode: null,
    deviceTokens: [],
    ...given,
    email: normaliseEmail(given.email),
    phone: normalisePhone(given.phone),
  };
  backend.accounts.set(account.id, account);
  return account;
}

const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

function sendCode(backend: Backend, to: string): void {
  backend.codesSent += 1;
  const digits = "0123456789";
  // Every third code begins with a zero, so that apps are noticed that treat codes as numbers.
  const code =
    backend.codesSent % 3 === 0
      ? `0${backend.random.text(4, digits)}`
      : backend.random.text(5, digits);
  const expiresAt = backend.clock.now() + CODE_LIFETIME_MS;
  // Replaces an earlier code for the same destination, along with its count of wrong tries, so
  // only the latest code works.
  backend.codes.set(to, { code, expiresAt, wrongTries: 0 });
  send(backend, { to, kind: "code", code, text: `${code} is your Tarvik code.` });
}

/**
 * Accepts a code once or throws. A used entry stays in the map, so a repeated right code gets
 * code_already_used rather than invalid_code.
 */
function takeCode(backend: Backend, to: string, given: string | null | undefined): void {
  const sent = backend.codes.get(to);
  if (!sent || sent.expiresAt <= backend.clock.now()) throw new Refusal("invalid_code");
  // Checked before the code itself: after five wrong tries even the right one is refused until a
  // new code is sent.
  if (sent.wrongTries >= MAX_WRONG_TRIES) throw new Refusal("max_attempts_reached");
  if (sent.code !== given) {
    sent.wrongTries += 1;
    throw new Refusal("invalid_code");
  }
  if (sent.isUsed) throw new Refusal("code_already_used");
  sent.isUsed = true;
}

export function sendPhoneCode(backend: Backend, phone: string | null | undefined): void {
  // No default country is passed, so a number without its country code is refused. The parsed
  // number serves only these checks; the account is found by the given text.
  const number = parsePhoneNumberFromString(phone ?? "");
  if (!number?.isPossible()) throw new Refusal("invalid_destination");
  if (number.getType() === "FIXED_LINE") throw new Refusal("not_a_mobile_number");
  const account = findByPhone(backend, phone);
  if (!account?.phone) throw new Refusal("user_not_found");
  sendCode(backend, account.phone);
}

export function sendEmailCode(
  backend: Backend,
  input: { email?: string | null; sendPhoneOtp?: boolean | null },
): { phoneMasked: string | null } {
  const email = normaliseEmail(input.email);
  if (!email || !isEmail(email)) throw new Refusal("invalid_destination");
  const account = findByEmail(backend, email);
  if (!account) throw new Refusal("user_not_found");
  if (!input.sendPhoneOtp) {
    sendCode(backend, email);
    return { phoneMasked: null };
  }
  if (!account.phone) throw new Refusal("phone_not_defined");
  sendCode(backend, account.phone);
  // Hides each digit that two more digits follow, so the last two stay: "+44123456" becomes
  // "+••••••56".
  return { phoneMasked: account.phone.replace(/\d(?=\d{2})/g, "•") };
}

export function signInByPhone(
  backend: Backend,
  input: { phone?: string | null; verificationCode?: string | null },
): LoginData {
  const account = findByPhone(backend, input.phone);
  if (!account?.phone) throw new Refusal("user_not_found");
  takeCode(backend, account.phone, input.verificationCode);
  account.phoneVerified = true;
  return issueTokens(backend, account);
}

export function signInByEmail(
  backend: Backend,
  input: {
    email?: string | null;
    verificationCode?: string | null;
    sendPhoneOtp?: boolean | null;
  },
): LoginData {
  const account = findByEmail(backend, input.email);
  // Codes are stored by destination, so sendPhoneOtp must be the same here as in the sendEmailCode
  // call. Otherwise takeCode looks under the other destination.
  const to = input.sendPhoneOtp ? account?.phone : account?.email;
  if (!account || !to) throw new Refusal("user_not_found");
  takeCode(backend, to, input.verificationCode);
  if (input.sendPhoneOtp) account.phoneVerified = true;
  else proveEmail(account);
  account.registrationCompleted = true;
  return issueTokens(backend, account);
}

/**
 * The identity provider can't be asked here. A token that names an e-mail address signs in that
 * address's owner, and any other text signs in a made-up traveller. An empty text is refused.
 */
export function signInBySocial(
  backend: Backend,
  input: { jwt?: string | null; allowNotificationsEmailsMarketing?: boolean | null },
): LoginData | null {
  if (!input.jwt) return null;
  const claims = decodeClaims(input.jwt);
  const email = typeof claims?.email === "string" ? claims.email : "traveller@example.com";
  const account =
    findByEmail(backend, email) ??
    createAccount(backend, {
      email,
      firstName: typeof claims?.given_name === "string" ? claims.given_name : "Sam",
      lastName: typeof claims?.family_name === "string" ? claims.family_name : "Traveller",
      allowsMarketing: Boolean(input.allowNotificationsEmailsMarketing),
    });
  proveEmail(account);
  return issueTokens(backend, account);
}

/**
 * Marks the address as proven. Until then, somebody else may have registered it by mistake and
 * saved a card, so that card is removed.
 */
function proveEmail(account: Account): void {
  // Must come before the flag is set, or the removal would never run.
  if (!account.emailVerified) Object.assign(account, { cards: [], hasPaypal: false });
  account.emailVerified = true;
}

export function register(
  backend: Backend,
  input: {
    email?: string | null;
    phone?: string | null;
    firstName?: string | null;
    lastName?: string | null;
    locale?: string | null;
    allowNotificationsEmailsMarketing?: boolean | null;
  },
): LoginData {
  const email = normaliseEmail(input.email);
  const phone = normalisePhone(input.phone);
  if ((!email && !phone) || (email && !isEmail(email))) throw new Refusal("invalid_destination");
  const byEmail = findByEmail(backend, email);
  const byPhone = findByPhone(backend, phone);
  if (byEmail && byEmail === byPhone) throw new Refusal("user_already_registered");
  if (byEmail) throw new Refusal("email has already been taken");
  if (byPhone) throw new Refusal("phone has already been taken");
  const account = createAccount(backend, {
    email,
    phone,
    firstName: input.firstName ?? "",
    lastName: input.lastName ?? "",
    locale: input.locale ?? null,
    allowsMarketing: Boolean(input.allowNotificationsEmailsMarketing),
  });
  return issueTokens(backend, account);
}

export type ProfileChanges = {
  email?: string | null;
  phone?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  locale?: string | null;
};

/** Changes the given fields. Null clears a field, and an absent one stays as it is. */
export function updateAccount(backend: Backend, account: Account, changes: ProfileChanges): void {
  // New values are worked out and checked before anything is written, so a refusal leaves the
  // account as it was.
  const email = changes.email === undefined ? account.email : normaliseEmail(changes.email);
  const phone = changes.phone === undefined ? account.phone : normalisePhone(changes.phone);
  if ((!email && !phone) || (email && !isEmail(email))) throw new Refusal("invalid_destination");
  if (email !== account.email && findByEmail(backend, email))
    throw new Refusal("email has already been taken");
  if (phone !== account.phone && findByPhone(backend, phone))
    throw new Refusal("phone has already been taken");
  // A changed address counts as unproven. The next sign-in that proves it also removes the saved
  // cards, through proveEmail.
  if (email !== account.email) account.emailVerified = false;
  if (phone !== account.phone) account.phoneVerified = false;
  account.email = email;
  account.phone = phone;
  if (changes.firstName !== undefined) account.firstName = changes.firstName ?? "";
  if (changes.lastName !== undefined) account.lastName = changes.lastName ?? "";
  if (changes.locale) account.locale = changes.locale;
}

/** Removes what tells who the person was. The bookings stay. */
export function deleteAccount(account: Account): void {
  // The entry stays in backend.accounts under its id. With neither address nor number, accountOf
  // returns null for it, so tokens issued earlier stop working.
  Object.assign(account, {
    email: null,
    phone: null,
    firstName: "",
    lastName: "",
    cards: [],
    hasPaypal: false,
    credits: [],
    coupons: [],
    referralCode: null,
    deviceTokens: [],
  } satisfies Partial<Account>);
}

/** `after` is the refresh token that the new tokens replace. */
export function issueTokens(backend: Backend, account: Account, after?: string): LoginData {
  // Token times are in whole seconds, the clock in milliseconds: 1500 ms gives 1, and a lifetime
  // of 3600 then gives an expiry of 3601.
  const issuedAt = Math.floor(backend.clock.now() / 1000);
  const expiry = issuedAt + backend.switches.tokenLifetimeSeconds;
  // Tokens carry the generation in force now. Once a counter has changed, refreshTokens or
  // authenticate refuses the tokens of the earlier generation.
  const { access, refresh } = backend.tokenGeneration;
  const sub = JSON.stringify({ id: account.id, email: account.email });
  const jti = () => backend.random.text(16);
  return {
    accessToken: createToken({ use: "access", sub, iat: issuedAt, exp: expiry, gen: access }),
    refreshToken: createToken({
      use: "refresh",
      sub,
      iat: issuedAt,
      gen: refresh,
      jti: jti(),
      after,
    }),
    expiry,
  };
}

const GRACE_MS = 60_000;

/**
 * Each refresh token works once. Because the reply may get lost, it works again for a minute, until
 * one of the tokens that replaced it is used.
 */
export function refreshTokens(backend: Backend, token: string | null | undefined): LoginData {
  const claims = readToken(token ?? "");
  const account = accountOf(backend, claims);
  const jti = String(claims?.jti);
  const now = backend.clock.now();
  // The first use sets the end of the minute, and a repeat keeps it rather than extending it. Used
  // at 0 s and again at 30 s, a token is refused from 60 s on.
  const usableUntil = backend.usedRefreshTokens.get(jti) ?? now + GRACE_MS;
  if (
    !account ||
    claims?.use !== "refresh" ||
    claims.gen !== backend.tokenGeneration.refresh ||
    usableUntil <= now
  )
    throw new Refusal("invalid_refresh_token");
  backend.usedRefreshTokens.set(jti, usableUntil);
  // Using a token shows that the reply with it arrived, so the one it replaced ends now:
  // usableUntil <= now refuses it even at the same instant.
  if (claims.after) backend.usedRefreshTokens.set(String(claims.after), now);
  return issueTokens(backend, account, jti);
}

/**
 * Returns the account of an access token. Returns null if the token is expired, revoked or forged.
 */
export function authenticate(backend: Backend, token: string): Account | null {
  const claims = readToken(token);
  if (
    claims?.use !== "access" ||
    claims.gen !== backend.tokenGeneration.access ||
    Number(claims.exp) * 1000 <= backend.clock.now()
  )
    return null;
  return accountOf(backend, claims);
}

/**
 * Reads back the sub that issueTokens wrote as JSON. Only the id counts, so a token outlasts a
 * change of address.
 */
function accountOf(backend: Backend, claims: Record<string, unknown> | null): Account | null {
  if (typeof claims?.sub !== "string") return null;
  const { id } = JSON.parse(claims.sub) as { id?: string };
  const account = backend.accounts.get(id ?? "");
  // An account without an address and a phone number has been deleted.
  return account?.email || account?.phone ? account : null;
}
