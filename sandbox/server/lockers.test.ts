import { createWorld } from "../world";
import { createBackend } from "./backend";
import { Clock } from "./clock";
import { changeToLarger, serveLocker } from "./lockers";
import { addSample } from "./sampleBookings";

const NOON = Date.UTC(2026, 5, 10, 12);

function book(doors: number) {
  const clock = new Clock(NOON);
  const world = createWorld({ seed: 1, today: "2026-06-10" });
  const backend = createBackend({ world, clock });
  const reservation = backend.reservations.get(addSample(backend, "lockers").id)!;
  reservation.lockers.length = doors;
  const visit = (place: number, code = reservation.lockers[place]!.dropOffCode) => {
    const request = {
      store: reservation.store.id,
      door: reservation.lockers[place]!.externalReservationId,
    };
    serveLocker(backend, { ...request, code, action: "scan" });
    return (action: string) => serveLocker(backend, { ...request, action });
  };
  return { backend, clock, reservation, visit };
}

test("the stay begins with the first drop-off and ends with the last pick-up", () => {
  const { reservation, visit } = book(2);
  const pass = (...args: Parameters<typeof visit>) => {
    const act = visit(...args);
    act("close");
    act("confirm");
  };
  const used = reservation.lockers[0]!.dropOffCode;
  pass(0);
  expect(reservation.lockers.map(({ status }) => status)).toEqual(["CHECKED_IN", "NEW"]);
  expect(reservation.checkedInAt).toBeTruthy();
  expect(() => visit(0, used)).toThrow("wrong_code");
  pass(1);
  // People can take out their bags even after the booking was cancelled.
  reservation.status = "CANCELLED";
  pass(0, reservation.lockers[0]!.pickupCode);
  expect(reservation.checkedOutAt).toBeNull();
  pass(1, reservation.lockers[1]!.pickupCode);
  expect(reservation.checkedOutAt).toBeTruthy();
});

test("a drop-off that nobody confirms in time is cancelled", () => {
  const { clock, reservation, visit } = book(1);
  visit(0)("close");
  clock.advance(121_000);
  expect(reservation.status).toMatch(/^CANCEL/);
  expect(reservation.lockers[0]!.status).toBe("CANCELLED");
});

test("a larger door comes with new codes, but not for bags that are inside", () => {
  const { backend, reservation, visit } = book(1);
  const [old] = reservation.lockers;
  expect(() => changeToLarger(backend, reservation, old!.type)).toThrow("door_not_larger");
  const amount = reservation.amount;
  changeToLarger(backend, reservation, "LOCKER_LARGE");
  const door = reservation.lockers[1]!;
  expect(door).toMatchObject({ type: "LOCKER_LARGE", status: "NEW" });
  expect(door.dropOffCode).not.toBe(old!.dropOffCode);
  expect([old!.status, reservation.amount]).toEqual(["CANCELLED", amount]);
  const act = visit(1);
  act("close");
  act("confirm");
  expect(() => changeToLarger(backend, reservation, "LOCKER_EXTRALARGE")).toThrow(
    "door_holds_bags",
  );
});
