import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

import { DEFAULT_FILTERS, type SearchFilters } from "@/features/booking";

interface SearchFiltersState {
  filters: SearchFilters;
  setFilters: (changes: Partial<SearchFilters>) => void;
}

export const useSearchFilters = createZustandStore<SearchFiltersState>({
  name: "SearchFilters",
  initializer: (set, get) => ({
    filters: DEFAULT_FILTERS,
    setFilters(changes) {
      const filters = { ...get().filters, ...changes };
      Analytics.track(InteractionEvents.ChangeSearchFilter, { filters });
      set({ filters });
    },
  }),
});
