import { type StyleProp, StyleSheet, type TextStyle } from "react-native";

const FONT = "100px monospace";
let growth: number | undefined;

function measureGrowth() {
  // Text on a canvas never grows.
  const canvas = document.createElement("canvas").getContext("2d");
  if (!canvas) return 1;
  canvas.font = FONT;
  const probe = document.createElement("span");
  probe.textContent = "M";
  probe.style.cssText = `position: absolute; visibility: hidden; font: ${FONT}`;
  document.body.append(probe);
  const { width } = probe.getBoundingClientRect();
  probe.remove();
  return width / canvas.measureText("M").width;
}

/** How many times larger than asked for text is drawn, by its reader's choice. */
export const getTextGrowth = () => (growth ??= measureGrowth());

/** Browsers know no `maxFontSizeMultiplier`: text that has to keep to its room asks for less. */
export function limitTextGrowth(style: StyleProp<TextStyle>, limit?: number | null) {
  if (!limit) return style;
  const growth = getTextGrowth();
  if (growth <= limit) return style;
  const { fontSize = 14, lineHeight } = StyleSheet.flatten(style);
  const share = limit / growth;
  return [style, { fontSize: fontSize * share, lineHeight: lineHeight && lineHeight * share }];
}
