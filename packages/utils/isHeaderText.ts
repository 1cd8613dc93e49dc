/** Headers carry nothing else: with other characters `fetch` throws, and no request goes out. */
export const isHeaderText = (value: unknown): value is string =>
  typeof value === "string" && /^[!-~]{1,128}$/.test(value);
