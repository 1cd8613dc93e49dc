import { PersistencyKeys } from "./persistencyKeys";

interface Care {
  /**
   * What signing out does with it, as the device may change hands. "keep" is for what belongs to the
   * device. "tidy" is for entries of which only a part is the account's, or for which removing isn't
   * all there is to do: each has a function in `accounts/AuthProvider.tsx`.
   */
  signOut: "remove" | "tidy" | "keep";
  /**
   * It is stored encrypted where the device can do that. With it, anybody could use the account, or
   * open bookings and conversations.
   */
  isSecret?: boolean;
  /** It stays when a crash makes the app clean up its storage. */
  isKept?: boolean;
}

type StoredKey = (typeof PersistencyKeys)[keyof typeof PersistencyKeys];

const ENTRIES = {
  [PersistencyKeys.ANONYMOUS_ID]: { signOut: "keep" },
  [PersistencyKeys.ANONYMOUS_ID_STORE]: { signOut: "keep" },
  [PersistencyKeys.APP_INVITATION]: { signOut: "keep" },
  [PersistencyKeys.AUTH_TOKEN_KEY]: { signOut: "tidy", isSecret: true },
  [PersistencyKeys.BAGS_WITH_CUSTOMER]: { signOut: "keep" },
  [PersistencyKeys.COOKIE_PREFERENCES]: { signOut: "keep" },
  [PersistencyKeys.COOKIE_PREFERENCES_STORE]: { signOut: "keep" },
  [PersistencyKeys.COUPON]: { signOut: "tidy" },
  [PersistencyKeys.DEPLOYMENT]: { signOut: "keep" },
  [PersistencyKeys.ENVIRONMENT_KEY]: { signOut: "keep" },
  [PersistencyKeys.FAVORITE_STORES]: { signOut: "keep" },
  [PersistencyKeys.FLAG_OVERRIDES]: { signOut: "keep" },
  [PersistencyKeys.FORMER_NOTIFICATIONS]: { signOut: "keep", isKept: true },
  // It contains codes that open locker doors.
  [PersistencyKeys.KEPT_BOOKINGS]: { signOut: "tidy", isSecret: true },
  // It says at which store's counter a tablet stands.
  [PersistencyKeys.KIOSK]: { signOut: "keep", isKept: true },
  [PersistencyKeys.KIOSK_CRASHES]: { signOut: "keep" },
  // Without it, a guest who paid just before the tablet restarted would pay a second time.
  [PersistencyKeys.KIOSK_GUESTS]: { signOut: "keep", isSecret: true, isKept: true },
  // If the tablet stops during a payment, this is needed to end it. Until then, its guest can't
  // book again.
  [PersistencyKeys.KIOSK_PAYMENT]: { signOut: "keep", isSecret: true, isKept: true },
  [PersistencyKeys.LANG_KEY]: { signOut: "keep" },
  // It is a page's address, which may contain a sign-in that came with a link.
  [PersistencyKeys.LAST_PAGE]: { signOut: "remove", isSecret: true },
  [PersistencyKeys.LAST_UPDATE_CHECK]: { signOut: "keep" },
  [PersistencyKeys.LOCATION_PROMPT]: { signOut: "keep" },
  // It may be the only sign of bags behind a cancelled door.
  [PersistencyKeys.LOCKER_VISITS]: { signOut: "remove", isKept: true },
  // People who are signed out get the answer to their messages by this id. They may have written
  // from the crash screen.
  [PersistencyKeys.MESSENGER_DEVICE_ID]: { signOut: "keep", isSecret: true, isKept: true },
  // By this, the messenger knows that the last conversation isn't the next person's.
  [PersistencyKeys.MESSENGER_OWNER]: { signOut: "keep" },
  // If the app ends while a guest's booking is being moved, only this leads to the new booking.
  [PersistencyKeys.OPEN_MOVES]: { signOut: "keep", isSecret: true, isKept: true },
  // Without it, the next start would open the last notification again.
  [PersistencyKeys.OPENED_NOTIFICATION]: { signOut: "keep", isKept: true },
  [PersistencyKeys.OWN_LOCALE]: { signOut: "tidy" },
  [PersistencyKeys.PICTURES_UNDER_WAY]: { signOut: "remove" },
  [PersistencyKeys.PREFERRED_PAYMENT_METHOD_TYPE]: { signOut: "tidy" },
  [PersistencyKeys.PUSH_NOTIFICATION_TOKEN]: { signOut: "keep" },
  // The token has to be sent again for the next account.
  [PersistencyKeys.PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER]: { signOut: "remove" },
  [PersistencyKeys.REFERRAL]: { signOut: "keep" },
  // If a session ends by itself during a checkout, its customer signs in again and goes on.
  [PersistencyKeys.REPLACED_BOOKING]: { signOut: "keep" },
  // Guests can't open their paid bookings without it.
  [PersistencyKeys.RESERVATION_NONCES]: { signOut: "tidy", isSecret: true, isKept: true },
  [PersistencyKeys.RWG_TOKEN]: { signOut: "keep" },
  [PersistencyKeys.SEARCH_COUNTRY]: { signOut: "keep" },
  [PersistencyKeys.SEARCH_HISTORY]: { signOut: "keep" },
  // Without it, the same customer could sign in again and pay for the same change twice.
  [PersistencyKeys.SENT_CHANGES]: { signOut: "keep" },
  // Without it, the next press would tip a second time.
  [PersistencyKeys.SENT_TIPS]: { signOut: "keep", isKept: true },
  [PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL]: { signOut: "keep" },
  [PersistencyKeys.SKIP_LAUNCH_URL]: { signOut: "keep" },
  // Without it, the next press would pay a second time for a booking that is under way.
  [PersistencyKeys.UNFINISHED_BOOKINGS]: { signOut: "tidy", isSecret: true, isKept: true },
  [PersistencyKeys.UNSAVED_LOCALE]: { signOut: "remove" },
  [PersistencyKeys.UNSENT_MESSAGES]: { signOut: "tidy", isSecret: true },
} as const satisfies Record<StoredKey, Care>;

/** The entries whose own functions tidy them up after a sign-out. */
export type TidiedKey = {
  [Key in StoredKey]: (typeof ENTRIES)[Key]["signOut"] extends "tidy" ? Key : never;
}[StoredKey];

const keysWith = (isMeant: (care: Care) => boolean | undefined): string[] =>
  Object.entries<Care>(ENTRIES).flatMap(([key, care]) => (isMeant(care) ? [key] : []));

export const SECRET_KEYS = keysWith(({ isSecret }) => isSecret);
export const KEPT_KEYS = keysWith(({ isKept }) => isKept);
export const SIGNED_OUT_KEYS = keysWith(({ signOut }) => signOut === "remove");
