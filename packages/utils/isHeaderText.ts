/**
 * Whether a header can contain the text. With other characters, `fetch` throws and sends no
 * request.
 */
export const isHeaderText = (value: unknown): value is string =>
  typeof value === "string" && /^[!-~]{1,128}$/.test(value);
