import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

interface SearchCountryState {
  /** The country of the city that was searched last, as the back end writes it. */
  country: string | undefined;
}

export const useSearchCountry = createZustandStore<SearchCountryState>({
  name: "useSearchCountry",
  persistStore: { key: PersistencyKeys.SEARCH_COUNTRY },
  initializer: () => ({ country: undefined }),
});
