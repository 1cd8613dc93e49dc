import { nextPage, suggestStores } from "./suggestStores";

const page = (nodes: object[], endCursor?: string) =>
  ({
    edges: [null, ...nodes.map((node) => ({ node }))],
    pageInfo: { hasNextPage: Boolean(endCursor), endCursor },
  }) as never;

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
    suggestStores(pages, { oldStoreId: "booked", excludedStoreTypes }).map(({ id }) => id);
  expect(ids([])).toEqual(["lockers", "near", "middle"]);
  expect(ids(["Locker"])).toEqual(["near", "middle", "far"]);
});

test("the search ends with its fourth page", () => {
  const more = page([], "next");
  expect(nextPage(more, [more])).toEqual({ after: "next" });
  expect(nextPage(more, Array(4).fill(more))).toBeUndefined();
  expect(nextPage(page([]), [page([])])).toBeUndefined();
});
