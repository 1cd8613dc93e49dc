import { View } from "react-native";
import Svg from "react-native-svg";

import type { CardBrand } from "./cardBrands";
import { borderless, cardFrame, marks } from "./cardDrawings";

/** Names for screen readers. Wallets aren't listed: their names stand next to their pictures. */
const NAMES: Record<string, string> = {
  mastercard: "Mastercard",
  visa: "Visa",
  maestro: "Maestro",
  discover: "Discover",
  "diners-club": "Diners Club",
  "american-express": "American Express",
  unionpay: "UnionPay",
  jcb: "JCB",
  cirrus: "Cirrus",
  cartes_bancaires: "Cartes Bancaires",
};

export interface CardIconProps {
  brand?: string | null;
  width?: number;
  height?: number;
  variant?: "withBorder" | "noBorder";
}

/** Chooses the drawing for a brand. Brands without one in this variant get the generic card. */
export function drawingOf(brand: string | null | undefined, variant: CardIconProps["variant"]) {
  const known = brand && Object.hasOwn(marks, brand) ? (brand as CardBrand) : "unknown";
  if (variant !== "noBorder") return { brand: known, viewBox: "0 0 36 24", isFramed: true };
  const viewBox = borderless[known];
  return viewBox
    ? { brand: known, viewBox, isFramed: false }
    : { brand: "unknown" as const, viewBox: "0 0 36 24", isFramed: true };
}

export function CardIcon({
  brand,
  width = 30,
  height = 30,
  variant = "withBorder",
}: CardIconProps) {
  const drawing = drawingOf(brand, variant);
  const name = brand ? NAMES[brand] : undefined;
  return (
    <View
      role={name ? "img" : undefined}
      aria-label={name}
      aria-hidden={!name}
      style={{ width, height }}
    >
      <Svg width={width} height={height} viewBox={drawing.viewBox}>
        {drawing.isFramed && cardFrame}
        {marks[drawing.brand]}
      </Svg>
    </View>
  );
}
