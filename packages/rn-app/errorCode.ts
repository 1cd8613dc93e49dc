/** A short code to quote to support: "A5B0-C070". One 0 and one O give way, as they look alike. */
export function createErrorCode(random = Math.random) {
  let digits = "";
  while (digits.length < 8) digits += random().toString(36).slice(2);
  const code = digits.slice(0, 8).toUpperCase().replace("0", "5").replace("O", "7");
  return `${code.slice(0, 4)}-${code.slice(4)}`;
}
