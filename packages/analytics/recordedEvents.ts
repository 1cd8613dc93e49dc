import { createZustandStore } from "@tarvik/storage/createZustandStore";

import type { EventProperties } from "./types";

export interface RecordedEvent {
  id: number;
  type: "track" | "screen" | "identify" | "reset";
  name?: string;
  properties?: EventProperties;
  userId?: string;
  anonymousId: string;
  at: string;
}

const MAX_RECORDED = 500;

interface RecordedEventsState {
  /** Newest first. */
  events: RecordedEvent[];
  record: (event: Omit<RecordedEvent, "id" | "at">) => void;
  clear: () => void;
}

/**
 * The events of this run, for the development page. Browsers record them here instead of sending
 * them.
 */
export const useRecordedEvents = createZustandStore<RecordedEventsState>({
  name: "useRecordedEvents",
  initializer: (set, get) => ({
    events: [],
    record: (event) => {
      const { events } = get();
      const id = (events[0]?.id ?? 0) + 1;
      const recorded = { ...event, id, at: new Date().toISOString() };
      set({ events: [recorded, ...events.slice(0, MAX_RECORDED - 1)] });
    },
    clear: () => set({ events: [] }),
  }),
});
