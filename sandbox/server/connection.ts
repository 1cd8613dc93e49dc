export type Page = {
  first?: number | null;
  last?: number | null;
  after?: string | null;
  before?: string | null;
};

const encode = (position: number) => Buffer.from(`at:${position}`).toString("base64url");

/** Returns how many items to skip: all up to the one that the cursor names. */
export function positionAfter(cursor: string | null | undefined): number {
  const text = Buffer.from(cursor ?? "", "base64url").toString();
  const position = Number(/^at:(\d+)$/.exec(text)?.[1]);
  return Number.isNaN(position) ? 0 : position + 1;
}

export function pageInfo(start: number, count: number, hasNextPage: boolean) {
  return {
    startCursor: count ? encode(start) : null,
    endCursor: count ? encode(start + count - 1) : null,
    hasPreviousPage: start > 0,
    hasNextPage,
  };
}

export function toConnection<T>(items: readonly T[], page: Page) {
  let start = positionAfter(page.after);
  let end = page.before ? positionAfter(page.before) - 1 : items.length;
  if (page.first != null) end = Math.min(end, start + page.first);
  if (page.last != null) start = Math.max(start, end - page.last);
  const nodes = items.slice(start, end);
  return {
    edges: nodes.map((node) => ({ node })),
    pageInfo: pageInfo(start, nodes.length, end < items.length),
  };
}
