import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface SearchCountryState {
  /** The country of the city that was searched last, as the back end writes it. */
  country: string | undefined;
}

export const useSearchCountry = createZustandStore<SearchCountryState>({
  name: "useSearchCountry",
  persistStore: true,
  initializer: () => ({ country: undefined }),
});
