import { Platform } from "react-native";
import { create, plugin } from "twrnc";

import { fontFamily, tokens } from "./tokens";
import "./baseStyles";

// Don't set `shadowColor`: on Android, it would make the elevation's own shadow fainter.
const shadow = (
  offset: number,
  shadowRadius: number,
  shadowOpacity: number,
  elevation: number,
) => ({
  shadowOffset: { width: offset, height: offset },
  shadowRadius,
  shadowOpacity,
  elevation,
});

const shadows = {
  "shadow-sm": shadow(1, 1, 0.025, 1),
  shadow: shadow(1, 1, 0.075, 2),
  "shadow-md": shadow(1, 3, 0.125, 3),
  "shadow-lg": shadow(1, 8, 0.15, 8),
  "shadow-xl": shadow(1, 20, 0.19, 12),
  "shadow-2xl": shadow(1, 30, 0.25, 16),
  "shadow-none": shadow(0, 0, 0, 0),
};

// Browsers have no elevation. These shadows look like the ones that Android draws.
const webShadows = {
  "shadow-sm": { boxShadow: "0 1px 2px rgba(39, 39, 48, 0.06)" },
  shadow: { boxShadow: "0 1px 3px rgba(39, 39, 48, 0.10)" },
  "shadow-md": { boxShadow: "0 1px 2px rgba(39, 39, 48, 0.06), 0 3px 10px rgba(39, 39, 48, 0.08)" },
  "shadow-lg": { boxShadow: "0 1px 3px rgba(39, 39, 48, 0.08), 0 6px 18px rgba(39, 39, 48, 0.12)" },
  "shadow-xl": {
    boxShadow: "0 2px 6px rgba(39, 39, 48, 0.08), 0 12px 32px rgba(39, 39, 48, 0.14)",
  },
  "shadow-2xl": {
    boxShadow: "0 4px 10px rgba(39, 39, 48, 0.08), 0 20px 48px rgba(39, 39, 48, 0.20)",
  },
  "shadow-none": { boxShadow: "none" },
};

const faces = { Bold: "700", SemiBold: "600", Medium: "500", Regular: "400" } as const;

const weights: Record<string, keyof typeof faces> = {
  "font-black": "Bold",
  "font-extrabold": "Bold",
  "font-bold": "Bold",
  "font-semibold": "SemiBold",
  "font-medium": "Medium",
  "font-normal": "Regular",
  "font-light": "Regular",
  "font-extralight": "Regular",
  "font-thin": "Regular",
};

/**
 * The style for one weight of the brand's font. Browsers also get the weight as a number, for the
 * fonts that they use until this one has loaded.
 */
export function fontFace(face: keyof typeof faces, platform: string) {
  const name = `InstrumentSans_${face}`;
  return platform === "web"
    ? { fontFamily: `${name}, ${fontFamily.sans}`, fontWeight: faces[face] }
    : { fontFamily: name };
}

export function createTW(platform: string) {
  const fonts = Object.fromEntries(
    Object.entries(weights).map(([name, face]) => [name, fontFace(face, platform)]),
  );
  return create({
    ...tokens,
    plugins: [
      plugin(({ addUtilities }) =>
        addUtilities({ ...(platform === "web" ? webShadows : shadows), ...fonts }),
      ),
    ],
  } as Parameters<typeof create>[0]);
}

export const tw = createTW(Platform.OS === "web" ? "web" : "android");
