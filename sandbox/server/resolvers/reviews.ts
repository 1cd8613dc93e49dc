import { completeReview, tipReservation } from "../reviews";
import type { Resolvers } from "./context";

export const mutations: Resolvers = {
  completeReview: ({ input }, { backend }) => completeReview(backend, input),
  tipReservation: ({ input }, { backend, caller }) => ({
    status: tipReservation(backend, caller, input),
  }),
};
