import { Refusal } from "../refusal";
import * as accounts from "./accounts";
import * as bookings from "./bookings";
import * as changes from "./changes";
import type { Context, Resolver, Resolvers } from "./context";
import * as lockers from "./lockers";
import * as payments from "./payments";
import * as reviews from "./reviews";
import * as stores from "./stores";
import * as support from "./support";

const queries: Resolvers = {
  ...accounts.queries,
  ...payments.queries,
  ...stores.queries,
  ...bookings.queries,
  ...changes.queries,
  ...support.queries,
};

const mutations: Resolvers = {
  ...accounts.mutations,
  ...payments.mutations,
  ...bookings.mutations,
  ...changes.mutations,
  ...reviews.mutations,
  ...support.mutations,
  ...lockers.mutations,
};

/** What the screens of later work will ask for. */
const NOT_PLAYED_YET: Readonly<Record<string, string>> = {
  saveBagPicture: "bag pictures",
  deleteBagPicture: "bag pictures",
  startReservationChat: "the store chat",
};

const refusing = (field: string, area: string): Resolver => {
  const message = `The sandbox does not play ${area} yet, so "${field}" has no answer.`;
  return () => {
    throw new Refusal(message);
  };
};

for (const [field, area] of Object.entries(NOT_PLAYED_YET))
  mutations[field] = refusing(field, area);

const guarded = (resolvers: Resolvers) =>
  Object.fromEntries(
    Object.entries(resolvers).map(([field, resolve]) => [
      field,
      (_: unknown, args: unknown, context: Context) => {
        if (context.hasStaleToken && field !== "refreshToken") throw new Refusal("unauthorized");
        return resolve(args, context);
      },
    ]),
  );

export const resolvers = { Query: guarded(queries), Mutation: guarded(mutations) };
