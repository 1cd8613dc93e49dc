import type { ReactNode } from "react";
import { Circle, G, Path, Rect } from "react-native-svg";

import type { CardBrand } from "./cardBrands";
import { Lettering } from "./Lettering";

/** Two overlapping discs. */
const discs = (left: string, right: string, lens: string) => (
  <>
    <Circle cx={14.2} cy={12} r={6.6} fill={left} />
    <Circle cx={21.8} cy={12} r={6.6} fill={right} />
    <Path d="M18 6.6A6.6 6.6 0 0 1 18 17.4A6.6 6.6 0 0 1 18 6.6Z" fill={lens} />
  </>
);

const filled = (color: string) => (
  <Rect x={0.5} y={0.5} width={35} height={23} rx={3} fill={color} />
);

const googleG = (
  <G transform="translate(5.2 7.7)" fill="none" strokeWidth={1.9}>
    <Path d="M7 1.9A4 4 0 0 0 .9 1.9" stroke="#EA4335" />
    <Path d="M.9 1.9A4 4 0 0 0 .9 6.3" stroke="#FBBC04" />
    <Path d="M.9 6.3A4 4 0 0 0 6.6 7.1" stroke="#34A853" />
    <Path d="M6.6 7.1A4 4 0 0 0 8 4.3H4.2" stroke="#4285F4" />
  </G>
);

const apple =
  "M7.6 5.3C7.6 4.1 8.3 3.4 9 3C8.4 2.2 7.5 1.9 6.8 1.9C5.9 1.9 5.3 2.4 4.7 2.4C4.1 2.4 3.4 1.9 2.6 1.9" +
  "C1.2 1.9 0 3.1 0 5.2C0 7.4 1.5 10 2.7 10C3.4 10 3.8 9.6 4.6 9.6C5.4 9.6 5.7 10 6.4 10C7.6 10 8.7 8.2 9 7.2" +
  "C8.1 6.8 7.6 6.1 7.6 5.3ZM6.4-.4C6.5.6 5.6 1.6 4.6 1.6C4.5.6 5.4-.3 6.4-.4Z";

/** The brands' marks, on a card of 36 by 24 units. */
export const marks: Record<CardBrand, ReactNode> = {
  mastercard: discs("#EB001B", "#F79E1B", "#FF5F00"),
  maestro: discs("#EB001B", "#00A2E5", "#7375CF"),
  cirrus: discs("#0099DF", "#0A2F8A", "#006BB6"),
  visa: (
    <Lettering
      text="VISA"
      x={7.4}
      y={8}
      size={8}
      color="#1434CB"
      weight={2.3}
      slant={12}
      gap={2.6}
    />
  ),
  discover: (
    <>
      <Path d="M35.5 13.5V20.5A3 3 0 0 1 32.5 23.5H13C22 22 30 19 35.5 13.5Z" fill="#F58220" />
      <Lettering text="DISC" x={4} y={8.4} size={4.6} color="#231F20" gap={2.6} />
      <Circle cx={18.2} cy={10.7} r={2.6} fill="#F58220" />
      <Lettering text="VER" x={21.9} y={8.4} size={4.6} color="#231F20" gap={2} />
    </>
  ),
  "diners-club": (
    <>
      <Circle cx={18} cy={12} r={8} fill="#0079BE" />
      <Circle cx={18} cy={12} r={6.3} fill="#fff" />
      <Path
        d="M16.6 7.6A4.7 4.7 0 0 0 16.6 16.4ZM19.4 7.6A4.7 4.7 0 0 1 19.4 16.4Z"
        fill="#0079BE"
      />
    </>
  ),
  "american-express": (
    <>
      {filled("#006FCF")}
      <Lettering text="AMEX" x={5.6} y={8.4} size={7.2} color="#fff" weight={2.1} gap={2.3} />
    </>
  ),
  unionpay: (
    <>
      <Path d="M10.4 5H17L13.8 19H7.2Z" fill="#E21836" />
      <Path d="M16.2 5H23L19.8 19H13Z" fill="#00447C" />
      <Path d="M22.2 5H29.4L26.2 19H19Z" fill="#007B84" />
    </>
  ),
  jcb: (
    <>
      <Path
        d="M11.2 4.5H15.3V16.5A3 3 0 0 1 12.3 19.5H8.2V7.5A3 3 0 0 1 11.2 4.5Z"
        fill="#0B4EA2"
      />
      <Path
        d="M19 4.5H23.1V16.5A3 3 0 0 1 20.1 19.5H16V7.5A3 3 0 0 1 19 4.5Z"
        fill="#D6083B"
        transform="translate(-1.55 0)"
      />
      <Path
        d="M23.7 4.5H27.8V16.5A3 3 0 0 1 24.8 19.5H20.7V7.5A3 3 0 0 1 23.7 4.5Z"
        fill="#007940"
      />
      <Lettering text="J" x={10.6} y={10} size={4} color="#fff" />
      <Lettering text="C" x={16.6} y={10} size={4} color="#fff" />
      <Lettering text="B" x={23.1} y={10} size={4} color="#fff" />
    </>
  ),
  cartes_bancaires: (
    <>
      {filled("#0F5CA8")}
      <Path d="M35.5 9V20.5A3 3 0 0 1 32.5 23.5H8C20 22.5 29 18 35.5 9Z" fill="#2FA36B" />
      <Lettering text="CB" x={11.4} y={7.4} size={9} color="#fff" weight={2.3} gap={2.6} />
    </>
  ),
  paypal: (
    <>
      <Lettering text="P" x={16.8} y={7.6} size={11} color="#009CDE" weight={3.2} slant={10} />
      <Lettering text="P" x={14.2} y={5.4} size={11} color="#003087" weight={3.2} slant={10} />
    </>
  ),
  applePay: (
    <>
      <Path d={apple} fill="#000" transform="translate(5.4 7.2) scale(.86)" />
      <Lettering text="Pay" x={15.8} y={7.8} size={7.6} color="#000" weight={1.5} gap={2} />
    </>
  ),
  googlePay: (
    <>
      {googleG}
      <Lettering text="Pay" x={16.4} y={7.8} size={7.6} color="#5F6368" weight={1.5} gap={2} />
    </>
  ),
  // A reception bell.
  directPayment: (
    <G stroke="#454CED" strokeWidth={1.5} strokeLinecap="round" fill="none">
      <Path d="M10.5 15.5A7.5 7.5 0 0 1 25.5 15.5Z" fill="#EBEBFF" strokeLinejoin="round" />
      <Path d="M9 18.4H27M18 7.8V5.8M16.2 5.4H19.8" />
    </G>
  ),
  unknown: (
    <>
      <Rect x={1} y={5} width={34} height={4} fill="#8E8F9E" />
      <Path d="M5 14H17M5 18H12M27 18H31" stroke="#D0D0D9" strokeWidth={2} strokeLinecap="round" />
    </>
  ),
};

/** Marks that can be drawn without a card, each with the part of the drawing that it fills. */
export const borderless: Partial<Record<CardBrand, string>> = {
  mastercard: "7 4 22 16",
  maestro: "7 4 22 16",
  applePay: "4.4 5 27.2 14",
  visa: "5.4 6.4 25.2 11.2",
  googlePay: "4.4 5 27.2 14",
};

export const cardFrame = (
  <Rect x={0.5} y={0.5} width={35} height={23} rx={3} fill="#fff" stroke="#DFDFE5" />
);
