/** Stands in for a list's empty content while it refreshes, so that no empty state flashes up. */
export function PolyfillFlatListRefreshing(_props: object) {
  return null;
}
