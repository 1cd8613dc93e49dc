/** Reads an e-mail address from a link. If the link doesn't encode a "+", it arrives as a blank. */
export const getEmailFromLink = (value: unknown) =>
  String(value ?? "")
    .trim()
    .replace(/ /g, "+");
