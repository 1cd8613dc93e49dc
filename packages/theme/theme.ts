import { colors, screens, spacing as spacingTokens, zIndex as zIndexTokens } from "./tokens";

const REM = 16;

/** The size in layout units, or nothing for a value that is neither px nor rem. */
export function toUnits(value: string) {
  if (value === "px") return 1;
  if (value.endsWith("rem")) return parseFloat(value) * REM;
  if (value.endsWith("px")) return parseInt(value, 10);
  return undefined;
}

const spacings = new Map<string, number>();
for (const [key, value] of [
  ...Object.entries(spacingTokens),
  ...Object.entries(screens).map(([name, width]) => [`screen-${name}`, width] as const),
]) {
  const units = toUnits(value);
  if (units !== undefined) spacings.set(key, units);
}

const colorTable = new Map<string, string>();
for (const [name, entry] of Object.entries(colors)) {
  if (typeof entry === "string") {
    colorTable.set(name, entry);
    continue;
  }
  for (const [shade, value] of Object.entries(entry)) {
    colorTable.set(shade === "DEFAULT" ? name : `${name}-${shade}`, value as string);
  }
}

/** Design tokens as plain values, for code that takes a number or a colour instead of a style. */
export const theme = {
  spacing(key: string | number) {
    const value = spacings.get(String(key));
    if (value === undefined) console.warn(`[@tarvik/theme]: ${key} is an unknown spacing`);
    return value ?? 0;
  },
  color(name: string) {
    const value = colorTable.get(name);
    if (value === undefined) console.warn(`[@tarvik/theme]: ${name} is an unknown color`);
    return value ?? "#000";
  },
  zIndex(key: string | number) {
    const value = zIndexTokens[key];
    if (!value) {
      console.warn(`[@tarvik/theme]: ${key} is an unknown zIndex`);
      return 0;
    }
    return parseInt(value, 10);
  },
};
