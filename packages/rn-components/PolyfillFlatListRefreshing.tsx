/**
 * Shows nothing. Use it as a list's empty content during a refresh, so that "you have none" doesn't
 * flash up.
 */
export function PolyfillFlatListRefreshing(_props: object) {
  return null;
}
