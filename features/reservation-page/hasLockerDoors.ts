import { isLocker, type Reservation } from "@/features/booking";

interface Booking {
  checkInMethod?: Reservation["checkInMethod"];
  store?: { type?: string | null } | null;
}

/** Whether the customer put the bags behind doors: some shops have lockers, too. */
export const hasLockerDoors = ({ checkInMethod, store }: Booking) =>
  isLocker(checkInMethod) || store?.type === "Locker";
