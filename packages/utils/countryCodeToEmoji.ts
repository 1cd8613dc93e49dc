/** The flag of a two-letter country code: its letters as regional-indicator symbols. */
export function countryCodeToEmoji(countryCode: string) {
  const letters = [...countryCode.toUpperCase()];
  return String.fromCodePoint(...letters.map((letter) => letter.charCodeAt(0) + 0x1f1a5));
}
