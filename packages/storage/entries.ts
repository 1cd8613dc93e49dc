import { PersistencyKeys } from "./persistencyKeys";

interface Care {
  /**
   * It is stored encrypted where the device can do that. With it, anybody could use the account, or
   * open bookings and conversations.
   */
  isSecret?: boolean;
  /** It stays when a crash makes the app clean up its storage. */
  isKept?: boolean;
}

/**
 * Lists only the entries that need protection. All others are stored unencrypted, and a clean-up
 * after a crash removes them.
 */
const ENTRIES: Record<string, Care> = {
  [PersistencyKeys.AUTH_TOKEN_KEY]: { isSecret: true },
  // It contains codes that open locker doors.
  [PersistencyKeys.KEPT_BOOKINGS]: { isSecret: true },
  [PersistencyKeys.UNSENT_MESSAGES]: { isSecret: true },
  // It is a page's address, which may contain a sign-in that came with a link.
  [PersistencyKeys.LAST_PAGE]: { isSecret: true },
  // Guests can't open their paid bookings without it.
  [PersistencyKeys.RESERVATION_NONCES]: { isSecret: true, isKept: true },
  // Without it, the next press would pay a second time for a booking that is under way.
  [PersistencyKeys.UNFINISHED_BOOKINGS]: { isSecret: true, isKept: true },
  // It may be the only sign of bags behind a cancelled door.
  [PersistencyKeys.LOCKER_VISITS]: { isKept: true },
  // Without it, the next press would tip a second time.
  [PersistencyKeys.SENT_TIPS]: { isKept: true },
  // If the app ends while a guest's booking is being moved, only this leads to the new booking.
  [PersistencyKeys.OPEN_MOVES]: { isSecret: true, isKept: true },
  // People who are signed out get the answer to their messages by this id. They may have written
  // from the crash screen.
  [PersistencyKeys.MESSENGER_DEVICE_ID]: { isSecret: true, isKept: true },
  // It says at which store's counter a tablet stands.
  [PersistencyKeys.KIOSK]: { isKept: true },
  // If the tablet stops during a payment, this is needed to end it. Until then, its guest can't
  // book again.
  [PersistencyKeys.KIOSK_PAYMENT]: { isSecret: true, isKept: true },
  // Without it, a guest who paid just before the tablet restarted would pay a second time.
  [PersistencyKeys.KIOSK_GUESTS]: { isSecret: true, isKept: true },
  // Without it, the next start would open the last notification again.
  [PersistencyKeys.OPENED_NOTIFICATION]: { isKept: true },
};

const keysWith = (care: keyof Care) => Object.keys(ENTRIES).filter((key) => ENTRIES[key]?.[care]);

export const SECRET_KEYS = keysWith("isSecret");
export const KEPT_KEYS = keysWith("isKept");
