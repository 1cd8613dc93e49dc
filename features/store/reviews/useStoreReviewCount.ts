interface ReviewedStore {
  reviewCount?: number | null;
}

/** The number of reviews as cards show it: exact below 100, then "100+", "500+" or "1000+". */
export function useStoreReviewCount({ store }: { store?: ReviewedStore | null }) {
  const count = store?.reviewCount;
  if (count == null || count < 100) return count;
  if (count < 500) return "100+";
  return count < 1000 ? "500+" : "1000+";
}
