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
  /** As booked. What was meant for a locker goes anywhere, as bags. */
  products: readonly ProductLine[];
}

/** The nearest others that take the same bags, and are of no kind that won't do. */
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

/** Where the search goes on; nothing when it has enough. */
export function nextPage(page: Page, pages: readonly Page[]) {
  const { hasNextPage, endCursor } = page?.pageInfo ?? {};
  return hasNextPage && endCursor && pages.length < MOST_PAGES ? { after: endCursor } : undefined;
}
