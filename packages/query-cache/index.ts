export { clearQueryCache } from "./clearQueryCache";
export { queryCacheClient } from "./queryCacheClient";
export { QueryCacheProvider } from "./QueryCacheProvider";
export { useFailedQuery } from "./useFailedQuery";
export { useInvalidateQueries } from "./useInvalidateQueries";
export { usePersistency } from "./usePersistency";
export { useRemoteImageWithFallback } from "./useRemoteImageWithFallback";
