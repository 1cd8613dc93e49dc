import { PersistencyKeys } from "./persistencyKeys";

interface Care {
  /** Whoever reads it could use the account or open bookings and conversations. */
  isSecret?: boolean;
  /** Outlives the clean-up after a crash. */
  isKept?: boolean;
}

/** The entries that need care. All others lie open, and a clean-up removes them. */
const ENTRIES: Record<string, Care> = {
  [PersistencyKeys.AUTH_TOKEN_KEY]: { isSecret: true },
  // Codes that open doors.
  [PersistencyKeys.KEPT_BOOKINGS]: { isSecret: true },
  [PersistencyKeys.UNSENT_MESSAGES]: { isSecret: true },
  // The address of a page, perhaps with a link's sign-in.
  last_page: { isSecret: true },
  // A guest's only proof of a paid booking.
  reservation_nonces: { isSecret: true, isKept: true },
  // Without it, the next press pays a booking under way once more.
  unfinished_bookings: { isSecret: true, isKept: true },
  // It may be all that tells of bags behind a cancelled door.
  [PersistencyKeys.LOCKER_VISITS]: { isKept: true },
  // Without it, the next press tips a second time.
  sent_tips: { isKept: true },
  // Without it, a guest whose booking moves while the app ends holds nothing.
  open_moves: { isSecret: true, isKept: true },
  // The answer to a message from the crash screen reaches a signed-out person by it.
  messenger_device_id: { isSecret: true, isKept: true },
  // A tablet's binding to its store.
  useKioskStore: { isKept: true },
  // Without it, a payment that the tablet broke off holds its guest's place.
  kiosk_payment: { isSecret: true, isKept: true },
  // Without it, the next start opens the last notification once more.
  lastHandledNotification: { isKept: true },
};

const keysWith = (care: keyof Care) => Object.keys(ENTRIES).filter((key) => ENTRIES[key]?.[care]);

export const SECRET_KEYS = keysWith("isSecret");
export const KEPT_KEYS = keysWith("isKept");
