import type { SuggestedStoresQuery } from "@/api/generated/types";
import { notEmpty } from "@tarvik/utils/notEmpty";

/** In metres. */
export const SEARCH_DISTANCE = 3000;
export const MOST_PAGES = 4;
export const MOST_STORES = 3;

type Page = SuggestedStoresQuery["stores"];
export type SuggestedStore = NonNullable<
  NonNullable<NonNullable<NonNullable<Page>["edges"]>[number]>["node"]
>;

/** The nearest that are neither the booked store nor of a kind that won't do. */
export function suggestStores(
  pages: readonly Page[],
  { oldStoreId, excludedStoreTypes }: { oldStoreId: string; excludedStoreTypes: readonly string[] },
): SuggestedStore[] {
  const distanceOf = ({ distance }: SuggestedStore) => distance ?? SEARCH_DISTANCE;
  return pages
    .flatMap((page) => (page?.edges ?? []).map((edge) => edge?.node))
    .filter(notEmpty)
    .filter(({ id, type }) => id !== oldStoreId && !excludedStoreTypes.includes(type ?? ""))
    .sort((a, b) => distanceOf(a) - distanceOf(b))
    .slice(0, MOST_STORES);
}

/** Where the search goes on; nothing when it has enough. */
export function nextPage(page: Page, pages: readonly Page[]) {
  const { hasNextPage, endCursor } = page?.pageInfo ?? {};
  return hasNextPage && endCursor && pages.length < MOST_PAGES ? { after: endCursor } : undefined;
}
