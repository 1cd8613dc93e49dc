const neutral = {
  50: "#FCFDFF",
  100: "#F7F8FC",
  200: "#F0F0F5",
  300: "#DFDFE5",
  400: "#D0D0D9",
  700: "#8E8F9E",
  800: "#60606E",
  900: "#272730",
};

const accents = {
  orange: { 100: "#FEEEE9", 200: "#FEDDD3", 700: "#F75826", 900: "#661901" },
  zest: { 100: "#FCFEE6", 200: "#F4F7CD", 700: "#DEF201", 900: "#5E6601" },
  cranberry: { 700: "#651B53", 800: "#48133B", 900: "#140511" },
  lilac: { 100: "#F1E9FE", 200: "#E7D8FF", 700: "#7626F7", 900: "#280166" },
  stone: { 100: "#FFFBF5", 200: "#F9EDDC", 700: "#F7A026", 900: "#663C01" },
};

/** A colour's shades, from 50 to 950. */
function family(...shades: string[]) {
  const keys = [50, 100, 200, 300, 400, 500, 600, 700, 800, 900, 950];
  return Object.fromEntries(keys.map((key, index) => [key, shades[index] ?? ""]));
}

export const colors = {
  primary: {
    50: "#FAFAFF",
    100: "#F5F6FF",
    200: "#EBEBFF",
    700: "#454CED",
    800: "#353ABD",
    900: "#202473",
    DEFAULT: "#454CED",
  },
  neutral,
  gray: {
    25: neutral[50],
    50: neutral[100],
    100: neutral[200],
    200: neutral[300],
    300: neutral[400],
    400: neutral[700],
    500: neutral[800],
  },
  black: neutral[900],
  white: "#fff",
  current: "currentColor",
  transparent: "transparent",
  sky: { 50: "#F0F8FF", 100: "#E0EFFE", 700: "#1A7AD2" },
  coral: { 50: "#FFEDEF", 700: "#FF4858", 900: "#AC2530" },
  mint: {
    50: "#E2FFF8",
    100: "#DBFEF3",
    600: "#4AF7CE",
    700: "#18FCD3",
    800: "#008755",
    900: "#14532D",
  },
  gold: { 50: "#FCFAE8", 100: "#F2EFD0", 200: "#BB9037", 700: "#A97918" },
  green: { 100: "#E6FEF6", 200: "#CDF7E9", 700: "#07875A" },
  yellow: { 100: "#FFFBF0", 200: "#FEF3D4", 700: "#F8C026" },
  red: { 100: "#FEEBE9", 200: "#FED6D3", 700: "#D93B2D", 800: "#B21709", 900: "#660901" },
  ...accents,
  accents,
  secondary: family(
    ...["#fff7ed", "#ffedd5", "#fed7aa", "#fdba74", "#fb923c", "#f97316"],
    ...["#ea580c", "#c2410c", "#9a3412", "#7c2d12", "#431407"],
  ),
  blue: family(
    ...["#eff6ff", "#dbeafe", "#bfdbfe", "#93c5fd", "#60a5fa", "#3b82f6"],
    ...["#2563eb", "#1d4ed8", "#1e40af", "#1e3a8a", "#172554"],
  ),
  indigo: family(
    ...["#eef2ff", "#e0e7ff", "#c7d2fe", "#a5b4fc", "#818cf8", "#6366f1"],
    ...["#4f46e5", "#4338ca", "#3730a3", "#312e81", "#1e1b4b"],
  ),
  pink: family(
    ...["#fdf2f8", "#fce7f3", "#fbcfe8", "#f9a8d4", "#f472b6", "#ec4899"],
    ...["#db2777", "#be185d", "#9d174d", "#831843", "#500724"],
  ),
  purple: family(
    ...["#faf5ff", "#f3e8ff", "#e9d5ff", "#d8b4fe", "#c084fc", "#a855f7"],
    ...["#9333ea", "#7e22ce", "#6b21a8", "#581c87", "#3b0764"],
  ),
  violet: family(
    ...["#f5f3ff", "#ede9fe", "#ddd6fe", "#c4b5fd", "#a78bfa", "#8b5cf6"],
    ...["#7c3aed", "#6d28d9", "#5b21b6", "#4c1d95", "#2e1065"],
  ),
};

const fallbackFonts = [
  "InstrumentSans",
  "Inter",
  "-apple-system",
  "BlinkMacSystemFont",
  "Roboto",
  '"Helvetica Neue"',
  "sans-serif",
];

export const fontFamily = {
  display: ["TarvikSans", ...fallbackFonts].join(", "),
  sans: fallbackFonts.join(", "),
  mono: '"CourierPrime", monospace',
};

/** In quarters of a rem, which has 16 units: step 5 is 20 units. */
const spacingSteps = [
  ...[0, 0.5, 1, 1.5, 2, 2.5, 3, 3.5, 4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 16, 20, 24, 26, 28, 32],
  ...[36, 40, 44, 48, 52, 56, 60, 64, 72, 80, 96],
];

export const spacing: Record<string, string> = {
  px: "1px",
  ...Object.fromEntries(spacingSteps.map((step) => [step, step === 0 ? "0px" : `${step / 4}rem`])),
};

export const screens = {
  xs: "375px",
  sm: "640px",
  md: "768px",
  lg: "1024px",
  xl: "1280px",
  "2xl": "1466px",
};

export const zIndex: Record<string, string> = {
  auto: "auto",
  0: "0",
  1: "1",
  2: "2",
  10: "10",
  20: "20",
  30: "30",
  40: "40",
  50: "50",
  max: "2147483647",
};

export const tokens = {
  content: [],
  theme: {
    fontFamily,
    spacing,
    screens,
    zIndex,
    colors,
    extend: { boxShadow: { xs: "0px 8px 16px 0px #0810C60D" } },
  },
};
