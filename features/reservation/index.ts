export { ReservationCode } from "./ReservationCode";
export { ReservationFacts } from "./ReservationFacts";
export { useLiveReservation } from "./useLiveReservation";
