/** The channel that the back end makes for a reservation's chat. */
export const luggageStorageChatID = (reservationId: string | null | undefined) =>
  reservationId ? `luggage_reservation_${reservationId}` : "";

export const getSendbirdID = (userId: string | null | undefined) =>
  userId ? `user-${userId}` : "";

interface Named {
  firstName?: string | null;
  lastName?: string | null;
}

/** The name under which the store sees the customer, whose phone number is not the store's. */
export const getNickname = ({ firstName, lastName }: Named) =>
  `${firstName ?? ""} ${lastName ?? ""}`.trim();

/** The reservation that a channel is about. */
export const getReservationID = (channelURL: string) =>
  channelURL.replace("luggage_reservation_", "");
