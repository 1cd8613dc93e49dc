import {
  deleteAccount,
  findByEmail,
  findByPhone,
  refreshTokens,
  register,
  sendEmailCode,
  sendPhoneCode,
  signInByEmail,
  signInByPhone,
  signInBySocial,
  updateAccount,
  type ProfileChanges,
} from "../accounts";
import { send } from "../outbox";
import { toReservationRecord, toUserRecord } from "../records";
import { Refusal } from "../refusal";
import { changeableReservation } from "../reservations";
import { done, signedIn, type Context, type Resolvers } from "./context";

/** With the nonce of a booking, guests can correct its contact. That never changes an account. */
function updateUser(
  input: ProfileChanges & { reservationId?: string | null; nonce?: string | null },
  context: Context,
) {
  const { backend, caller } = context;
  const { reservationId, nonce, ...changes } = input;
  if (caller.account) {
    updateAccount(backend, caller.account, changes);
    return toUserRecord(backend, caller.account);
  }
  const withNonce = { ...caller, nonce: nonce ?? caller.nonce };
  const reservation = changeableReservation(backend, withNonce, reservationId);
  for (const key of ["email", "firstName", "lastName", "phone", "locale"] as const)
    if (changes[key] != null) reservation.contact[key] = changes[key];
  return toReservationRecord(backend, reservation).user;
}

export const queries: Resolvers = {
  user: (_, context) => toUserRecord(context.backend, signedIn(context)),
  isUserRegistered: ({ email, phone }, { backend }) =>
    Boolean(findByEmail(backend, email) ?? findByPhone(backend, phone)),
  deepLink: ({ path, attributionParams }, { backend }) => {
    // The given path is one of the app, which is served below "/s".
    const link = new URL(`/s${path}`, backend.appUrl);
    const { utmSource, utmMedium, utmCampaign } = attributionParams;
    for (const [name, value] of Object.entries({
      utm_source: utmSource,
      utm_medium: utmMedium,
      utm_campaign: utmCampaign,
    }))
      if (typeof value === "string") link.searchParams.set(name, value);
    return link.href;
  },
};

export const mutations: Resolvers = {
  authenticateWithPhone: ({ input }, { backend }) => {
    sendPhoneCode(backend, input.phone);
    return done;
  },
  authenticateWithEmail: ({ input }, { backend }) => ({
    ...done,
    ...sendEmailCode(backend, input),
  }),
  authenticateWithSocial: ({ input }, { backend }) => ({ data: signInBySocial(backend, input) }),
  verifyPhoneCode: ({ input }, { backend }) => ({ data: signInByPhone(backend, input) }),
  verifyEmailCode: ({ input }, { backend }) => ({ data: signInByEmail(backend, input) }),
  refreshToken: ({ input }, { backend }) => ({ data: refreshTokens(backend, input.refreshToken) }),
  registerUser: ({ input }, { backend }) => ({ data: register(backend, input) }),
  updateUser: ({ input }, context) => ({ data: updateUser(input, context) }),
  registerDeviceToken: ({ input }, context) => {
    const { deviceTokens } = signedIn(context);
    if (input.deviceToken && !deviceTokens.includes(input.deviceToken))
      deviceTokens.push(input.deviceToken);
    return done;
  },
  deleteUser: (_, context) => {
    deleteAccount(signedIn(context));
    return done;
  },
  requestAppLinkText: ({ input }, { backend }) => {
    if (!input.phone) throw new Refusal("invalid_destination");
    const link = backend.appUrl;
    send(backend, { to: input.phone, kind: "app-link", text: "Get the Tarvik app", link });
    return done;
  },
  subscribeNewsletter: ({ input }, { backend }) => {
    if (!input.email) throw new Refusal("invalid_email");
    backend.newsletter.add(input.email);
    return done;
  },
  unsubscribeNewsletter: ({ input }, { backend }) => {
    if (!input.email) throw new Refusal("invalid_email");
    backend.newsletter.delete(input.email);
    return done;
  },
};
