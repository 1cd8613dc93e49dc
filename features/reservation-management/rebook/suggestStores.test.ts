import { nextPage, suggestStores } from "./suggestStores";

const page = (nodes: object[], endCursor?: string) =>
  ({
    edges: [null, ...nodes.map((node) => ({ node }))],
    pageInfo: { hasNextPage: Boolean(endCursor), endCursor },
  }) as never;

const one = (type: string) => [{ type, quantity: 1 }] as never;

test("the three nearest others are suggested, from all pages", () => {
  const pages = [
    page([
      { id: "booked", distance: 1 },
      { id: "unknown", distance: null },
      { id: "far", distance: 2900 },
    ]),
    page([
      { id: "lockers", distance: 10, type: "Locker" },
      { id: "near", distance: 200, type: "Cafe" },
      { id: "middle", distance: 900 },
    ]),
  ];
  const ids = (excludedStoreTypes: string[]) =>
    suggestStores(pages, { oldStoreId: "booked", excludedStoreTypes, products: [] }).map(
      ({ id }) => id,
    );
  expect(ids([])).toEqual(["lockers", "near", "middle"]);
  expect(ids(["Locker"])).toEqual(["near", "middle", "far"]);
});

test("stores that don't take the booked bags aren't suggested", () => {
  const products = ["BAG_STANDARD", "BAG_COMPACT"].map((type) => ({ type }));
  const takesAll = [...products, { type: "BAG_ODDSIZE" }];
  const pages = [
    page([
      { id: "small", distance: 1, products },
      { id: "lockers", distance: 2, products: [{ type: "LOCKER_SMALL" }] },
      { id: "any", distance: 3, products: takesAll },
      { id: "unknown", distance: 4 },
    ]),
  ];
  const ids = (type: string) =>
    suggestStores(pages, { oldStoreId: "booked", excludedStoreTypes: [], products: one(type) }).map(
      ({ id }) => id,
    );
  expect(ids("BAG_ODDSIZE")).toEqual(["any", "unknown"]);
  expect(ids("BAG_COMPACT")).toEqual(["small", "any", "unknown"]);
  expect(ids("LOCKER_LARGE")).toEqual(["small", "lockers", "any"]);
});

test("the search ends with its fourth page", () => {
  const more = page([], "next");
  expect(nextPage(more, [more])).toEqual({ after: "next" });
  expect(nextPage(more, Array(4).fill(more))).toBeUndefined();
  expect(nextPage(page([]), [page([])])).toBeUndefined();
});
