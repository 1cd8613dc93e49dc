import type { ProductType } from "../world";
import { cancelReservation } from "./changes";
import { Refusal } from "./refusal";
import { checkIn, checkOut, lockersFor } from "./reservations";
import type { Backend, Locker, Reservation } from "./types";

const SIZES: readonly ProductType[] = [
  "LOCKER_SMALL",
  "LOCKER_MEDIUM",
  "LOCKER_LARGE",
  "LOCKER_EXTRALARGE",
];

/**
 * Whether the doors can still be used. People whose bags are inside get them back even after a
 * cancellation.
 */
const isLive = ({ status, checkedInAt, checkedOutAt }: Reservation) =>
  (status === "CONFIRMED" || Boolean(checkedInAt)) && !checkedOutAt;
const isInUse = ({ status }: Locker) => status === "NEW" || status === "CHECKED_IN";

/** Notes that the bags are behind this door. The stay begins with the first door. */
function store(backend: Backend, reservation: Reservation, door: Locker): void {
  if (!reservation.checkedInAt) checkIn(backend, reservation, "CUSTOMER", [door]);
  door.status = "CHECKED_IN";
  backend.onChange(reservation.id);
}

/** Notes that the bags were taken out. The stay ends with the last door. */
function empty(backend: Backend, reservation: Reservation, door: Locker): void {
  door.status = "CHECKED_OUT";
  if (reservation.lockers.some(isInUse)) backend.onChange(reservation.id);
  else checkOut(backend, reservation);
}

/** Opens a door from the app, without a code. */
export function openByPress(
  backend: Backend,
  reservation: Reservation,
  number: string | null | undefined,
  purpose: "drop-off" | "pick-up",
): void {
  const door = reservation.lockers.find(({ lockerDoor }) => lockerDoor === number);
  if (!door || !isLive(reservation) || !isInUse(door)) throw new Refusal("door_not_booked");
  if (purpose === "pick-up" && door.status === "NEW") throw new Refusal("door_is_empty");
  const isOver = Date.parse(reservation.checkOutDate) < backend.clock.now();
  // People who are late may take out their bags, but not leave any.
  if (purpose === "drop-off" && door.status === "CHECKED_IN" && isOver)
    throw new Refusal("reservation_is_over");
  if (backend.switches.lockerDoors === "stuck") throw new Refusal("door_stuck");
  if (backend.switches.lockerDoors === "pretends") return;
  if (purpose === "pick-up") empty(backend, reservation, door);
  else if (door.status === "NEW") store(backend, reservation, door);
}

/** Returns what the locker knows about a drop-off. Lockers without a time limit can't be asked. */
export function askLocker(reservation: Reservation, externalId: string | null | undefined) {
  if (reservation.store.dopuTimeout === null) throw new Refusal("not_implemented");
  const door = reservation.lockers.find((each) => each.externalReservationId === externalId);
  if (!door) throw new Refusal("door_not_booked");
  return reservation.status === "CANCELLED" ? "CANCELLED" : door.status;
}

/** Books a larger door at the same price, with new codes. The smaller one becomes free. */
export function changeToLarger(
  backend: Backend,
  reservation: Reservation,
  size: ProductType | null | undefined,
): void {
  const { store: site } = reservation;
  const door = reservation.lockers.find(isInUse);
  if (!size || !door || !isLive(reservation)) throw new Refusal("door_not_booked");
  if (reservation.lockers.some(({ status }) => status === "CHECKED_IN"))
    throw new Refusal("door_holds_bags");
  if (SIZES.indexOf(size) <= SIZES.indexOf(door.type)) throw new Refusal("door_not_larger");
  const taken = [...backend.reservations.values()]
    .filter((each) => each.store.id === site.id && isLive(each))
    .flatMap(({ lockers }) => lockers.filter((each) => each.type === size && isInUse(each)));
  if (taken.length >= (site.compartments[size] ?? 0)) throw new Refusal("door_taken");
  door.status = "CANCELLED";
  door.visit = null;
  reservation.lockers.push(...lockersFor(backend, [{ type: size, quantity: 1 }]));
  backend.onChange(reservation.id);
}

/** What somebody does at the locker, on the sandbox's page for it. */
export type LockerRequest = { store?: string; code?: string; door?: string; action?: string };

export function serveLocker(backend: Backend, request: LockerRequest): void {
  if (request.action === "scan") return scan(backend, request);
  const found = doorsAt(backend, request.store).find(
    ({ door }) => door.externalReservationId === request.door,
  );
  const visit = found?.door.visit;
  if (!found || !visit) throw new Refusal("door_not_open");
  if (request.action === "close") visit.isClosed = true;
  if (request.action !== "confirm") return;
  if (!visit.isClosed) throw new Refusal("door_is_open");
  found.door.visit = null;
  (visit.isPickup ? empty : store)(backend, found.reservation, found.door);
}

function scan(backend: Backend, { store: siteId, code }: LockerRequest): void {
  const typed = code?.trim();
  const found = doorsAt(backend, siteId).find(({ door }) =>
    door.status === "NEW"
      ? typed === door.dropOffCode || `TRVDPO${typed}` === door.dropOffCode
      : typed === door.pickupCode,
  );
  if (!found || !typed) throw new Refusal("wrong_code");
  const { reservation, door } = found;
  const visit = {
    isPickup: door.status === "CHECKED_IN",
    isClosed: false,
    since: backend.clock.now(),
  };
  door.visit = visit;
  // Each code works once.
  const [fresh] = lockersFor(backend, [{ type: door.type, quantity: 1 }]);
  if (fresh && visit.isPickup) door.pickupCode = fresh.pickupCode;
  if (fresh && !visit.isPickup) door.dropOffCode = fresh.dropOffCode;
  const limit = reservation.store.dopuTimeout;
  if (limit !== null) backend.clock.later(limit * 1000, () => timeOut(backend, found, visit));
}

type DoorOfBooking = { reservation: Reservation; door: Locker };

function timeOut(backend: Backend, { reservation, door }: DoorOfBooking, visit: Locker["visit"]) {
  if (door.visit !== visit) return;
  door.visit = null;
  // If there are bags inside, the door only closes again.
  if (!visit?.isPickup) {
    door.status = "CANCELLED";
    if (!reservation.lockers.some(isInUse)) cancelReservation(backend, reservation, "OTHER");
  }
  backend.onChange(reservation.id);
}

/** Returns the doors at a site that are booked and still in use. */
export const doorsAt = (backend: Backend, siteId: string | null | undefined): DoorOfBooking[] =>
  [...backend.reservations.values()]
    .filter((reservation) => reservation.store.id === siteId && isLive(reservation))
    .flatMap((reservation) =>
      reservation.lockers.filter(isInUse).map((door) => ({ reservation, door })),
    );
