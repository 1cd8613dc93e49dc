import type { SuggestedStoresQuery } from "@/api/generated/types";
import { isLockerProduct, isProductAccepted, type ProductLine } from "@/features/booking";
import { notEmpty } from "@tarvik/utils/notEmpty";

/** In metres. */
export const SEARCH_DISTANCE = 3000;
export const MOST_PAGES = 4;
export const MOST_STORES = 3;

type Page = SuggestedStoresQuery["stores"];
export type SuggestedStore = NonNullable<
  NonNullable<NonNullable<NonNullable<Page>["edges"]>[number]>["node"]
>;

interface Wanted {
  oldStoreId: string;
  excludedStoreTypes: readonly string[];
  /** As booked. Any store may take bags that were meant for a locker. */
  products: readonly ProductLine[];
}

/** The nearest other stores that take the same bags and aren't of an excluded type. */
export function suggestStores(
  pages: readonly Page[],
  { oldStoreId, excludedStoreTypes, products }: Wanted,
): SuggestedStore[] {
  const bags = products.filter((product) => product.quantity > 0 && !isLockerProduct(product));
  const distanceOf = ({ distance }: SuggestedStore) => distance ?? SEARCH_DISTANCE;
  return pages
    .flatMap((page) => (page?.edges ?? []).map((edge) => edge?.node))
    .filter(notEmpty)
    .filter(({ id, type }) => id !== oldStoreId && !excludedStoreTypes.includes(type ?? ""))
    .filter((store) => bags.every(({ type }) => isProductAccepted(type, store.products)))
    .sort((a, b) => distanceOf(a) - distanceOf(b))
    .slice(0, MOST_STORES);
}

/** What to ask for the next page, or undefined if the search has ended. */
export function nextPage(page: Page, pages: readonly Page[]) {
  const { hasNextPage, endCursor } = page?.pageInfo ?? {};
  return hasNextPage && endCursor && pages.length < MOST_PAGES ? { after: endCursor } : undefined;
}
