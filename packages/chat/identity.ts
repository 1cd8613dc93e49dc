/** The channel that the back end makes for a reservation's chat. */
export const luggageStorageChatID = (reservationId: string | null | undefined) =>
  reservationId ? `luggage_reservation_${reservationId}` : "";

export const getSendbirdID = (userId: string | null | undefined) =>
  userId ? `user-${userId}` : "";

interface Named {
  firstName?: string | null;
  lastName?: string | null;
}

/**
 * The customer's name as the store sees it. The phone number can't replace it: the store mustn't
 * see that.
 */
export const getNickname = ({ firstName, lastName }: Named) =>
  `${firstName ?? ""} ${lastName ?? ""}`.trim();

/** The reservation that a channel is about. */
export const getReservationID = (channelURL: string) =>
  channelURL.replace("luggage_reservation_", "");
