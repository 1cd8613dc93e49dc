import { firstPlace } from "./firstPlace";
import { isInitialPlaceSearch, usePlaceSearch } from "./placeSearch";

/** The place at which people are searching. Until the app has found it, that is their town. */
export const usePlace = () =>
  usePlaceSearch(
    ({ search }) => (isInitialPlaceSearch(search) && firstPlace) || search.searchResult,
  );
