import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface SearchCountryState {
  /** Of the city searched last, as the back end gives it. */
  country: string | undefined;
}

export const useSearchCountry = createZustandStore<SearchCountryState>({
  name: "useSearchCountry",
  persistStore: true,
  initializer: () => ({ country: undefined }),
});
