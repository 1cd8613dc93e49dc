import { isLocker, type Reservation } from "@/features/booking";

interface Booking {
  checkInMethod?: Reservation["checkInMethod"];
  store?: { type?: string | null } | null;
}

/** Whether the bags are put behind locker doors. Some shops have lockers, too. */
export const hasLockerDoors = ({ checkInMethod, store }: Booking) =>
  isLocker(checkInMethod) || store?.type === "Locker";
