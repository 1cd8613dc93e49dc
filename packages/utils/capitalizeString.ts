export function capitalizeString(text: string) {
  return text.charAt(0).toLocaleUpperCase() + text.slice(1);
}
