/** Cuts at whole characters: half of an emoji would be drawn as an empty box. */
export function trimText(text: string, maxLength: number) {
  if (text.length <= maxLength) return text;
  return `${text.slice(0, maxLength).replace(/[\uD800-\uDBFF]$/, "")}...`;
}
