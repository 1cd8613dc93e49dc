import { askLocker, changeToLarger, openByPress } from "../lockers";
import { toReservationRecord } from "../records";
import { changeableReservation, readReservation } from "../reservations";
import { done, type Resolvers } from "./context";

export const mutations: Resolvers = {
  // Everybody who can read a booking sees its codes. So friends who have the link may open its
  // doors, too.
  lockerDropOff: ({ input }, { backend }) => {
    const reservation = readReservation(backend, input.reservationId);
    openByPress(backend, reservation, input.lockerDoor, "drop-off");
    return done;
  },
  lockerPickup: ({ input }, { backend }) => {
    const reservation = readReservation(backend, input.reservationId);
    openByPress(backend, reservation, input.lockerDoor, "pick-up");
    return done;
  },
  validateUserDropOffFeedback: ({ input }, { backend }) => {
    const reservation = readReservation(backend, input.reservationId);
    return { status: askLocker(reservation, input.externalReservationId) };
  },
  rebookLargerLockerCompartment: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    changeToLarger(backend, reservation, input.size);
    return toReservationRecord(backend, reservation);
  },
};
