/**
 * A short code that customers can tell support, such as "A5B0-C070". The first 0 and the first O
 * are replaced, because they look alike.
 */
export function createErrorCode(random = Math.random) {
  let digits = "";
  while (digits.length < 8) digits += random().toString(36).slice(2);
  const code = digits.slice(0, 8).toUpperCase().replace("0", "5").replace("O", "7");
  return `${code.slice(0, 4)}-${code.slice(4)}`;
}
