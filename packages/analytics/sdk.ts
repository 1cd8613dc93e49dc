import { useRecordedEvents } from "./recordedEvents";
import type { CreateEventClient } from "./types";

/** Sends nothing anywhere: events are kept in `useRecordedEvents`. */
export const createEventClient: CreateEventClient = (settings) => {
  let anonymousId = settings.anonymousId ?? "";
  let userId: string | undefined;
  const { record } = useRecordedEvents.getState();

  return {
    track: (name, properties) => record({ type: "track", name, properties, userId, anonymousId }),
    screen: (name, properties) => record({ type: "screen", name, properties, userId, anonymousId }),
    identify: async (newUserId, traits) => {
      userId = newUserId ?? userId;
      record({ type: "identify", properties: traits, userId, anonymousId });
    },
    reset: async () => {
      userId = undefined;
      record({ type: "reset", anonymousId });
    },
    getAnonymousId: async () => anonymousId,
    setAnonymousId: async (id) => {
      anonymousId = id;
    },
  };
};
