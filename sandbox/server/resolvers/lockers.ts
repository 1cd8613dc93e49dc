import { askLocker, changeToLarger, openByPress } from "../lockers";
import { toReservationRecord } from "../records";
import { changeableReservation } from "../reservations";
import { done, type Resolvers } from "./context";

export const mutations: Resolvers = {
  lockerDropOff: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    openByPress(backend, reservation, input.lockerDoor, "drop-off");
    return done;
  },
  lockerPickup: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    openByPress(backend, reservation, input.lockerDoor, "pick-up");
    return done;
  },
  validateUserDropOffFeedback: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    return { status: askLocker(reservation, input.externalReservationId) };
  },
  rebookLargerLockerCompartment: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    changeToLarger(backend, reservation, input.size);
    return toReservationRecord(backend, reservation);
  },
};
