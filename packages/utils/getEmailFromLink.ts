/** An address as a link carries it: a "+" that was not encoded arrives as a blank. */
export const getEmailFromLink = (value: unknown) =>
  String(value ?? "")
    .trim()
    .replace(/ /g, "+");
