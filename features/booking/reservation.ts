import type { GetReservationQuery } from "@/api/generated/types";

/** A booking with all that its page asks for. Lists get less. */
export type Reservation = NonNullable<GetReservationQuery["reservation"]>;
