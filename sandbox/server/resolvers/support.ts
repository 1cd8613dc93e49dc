import { changeableReservation, isOwner } from "../reservations";
import { done, type Resolvers } from "./context";

export const queries: Resolvers = {
  supportConversations: (_, { backend, caller }) =>
    backend.conversations.filter(({ reservationId }) => {
      const reservation = backend.reservations.get(reservationId);
      return reservation && isOwner(caller.account, reservation);
    }),
};

export const mutations: Resolvers = {
  createReservationConversation: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    const reason: string = input.reason;
    const conversation = { id: `conversation_${backend.random.text(8)}`, reservationId, reason };
    backend.conversations.push(conversation);
    return { conversation };
  },
  saveProofPicture: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    const at = backend.clock.date().toISOString();
    const text = `${input.reason}: ${input.externalId}`;
    backend.received.push({ kind: "proof-picture", reservationId, text, at });
    return { status: "ok" };
  },
  reportPartnerAskedCash: ({ input }, { backend, caller }) => {
    const { id: reservationId } = changeableReservation(backend, caller, input.reservationId);
    const at = backend.clock.date().toISOString();
    backend.received.push({ kind: "cash-report", reservationId, text: input.details ?? "", at });
    return done;
  },
};
