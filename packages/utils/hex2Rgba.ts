/** Takes a colour such as "#4349eb". */
export function hex2Rgba(hex: string, alpha: number) {
  const [red, green, blue] = [1, 3, 5].map((start) => parseInt(hex.slice(start, start + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
