import type { Resolvers } from "./context";

export const queries: Resolvers = {
  supportConversations: () => [],
};
