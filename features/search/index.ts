export {
  MAX_SEARCH_RESULTS,
  SEARCH_BAR_MOBILE_HEIGHT,
  useSearch,
  useSearchActions,
} from "./state/searchContext";
export { SearchProvider } from "./state/SearchProvider";
export { useSearchFilters } from "./state/useSearchFilters";
