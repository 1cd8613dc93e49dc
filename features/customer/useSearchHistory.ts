import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

/** A place that the customer picked from the suggestions. */
export interface SavedSearch {
  id: string;
  title: string;
  subtitle?: string;
  type?: string;
}

interface SearchHistory {
  searchHistoryList: SavedSearch[];
  isSearchHistoryVisible: boolean;
  saveSearch: (search: SavedSearch) => void;
  removeSearch: (id: string) => void;
  toggleSearchHistoryVisibility: (isSearchHistoryVisible: boolean) => void;
}

const MAX_SEARCHES = 5;

export const useSearchHistory = createZustandStore<SearchHistory>({
  name: "useSearchHistory",
  persistStore: { key: PersistencyKeys.SEARCH_HISTORY },
  initializer: (set, get) => ({
    searchHistoryList: [],
    isSearchHistoryVisible: false,
    saveSearch(search) {
      const others = get().searchHistoryList.filter(({ id }) => id !== search.id);
      set({ searchHistoryList: [search, ...others].slice(0, MAX_SEARCHES) });
      Analytics.track(InteractionEvents.SavedRecentSearch, { search });
    },
    removeSearch(id) {
      set({ searchHistoryList: get().searchHistoryList.filter((search) => search.id !== id) });
      Analytics.track(InteractionEvents.RemovedRecentSearch);
    },
    toggleSearchHistoryVisibility: (isSearchHistoryVisible) => set({ isSearchHistoryVisible }),
  }),
});
