import { appTranslator } from "@tarvik/i18n/appTranslator";
import type { TextKey } from "@tarvik/i18n/textKeys";
import type { ImageProps } from "@tarvik/rn-components/Image";

import { Config } from "@tarvik/config/config";

interface LockerSize {
  description: TextKey;
  picture?: number;
}

const text = <Size extends string>(size: Size) =>
  `customer:hooks.lockerSelector.sizeDescription${size}` as const;

const defaultPicture: number = require("./pictures/lockers/default.svg");

/** The locker sizes by height, width and depth in centimetres, as the back end writes them. */
const sizes: Record<string, LockerSize> = {
  "7x44x31": {
    description: text("7x44x31"),
    picture: require("./pictures/lockers/7x44x31.svg"),
  },
  "8x44x61": {
    description: text("8x44x61V2"),
    picture: require("./pictures/lockers/8x44x61.svg"),
  },
  "9x41x67": {
    description: text("9x41x67"),
    picture: require("./pictures/lockers/9x41x67.svg"),
  },
  "10x34x58": {
    description: text("10x34x58"),
    picture: require("./pictures/lockers/10x34x58.svg"),
  },
  "16x44x52": {
    description: text("16x44x52V2"),
    picture: require("./pictures/lockers/16x44x52.svg"),
  },
  "16x44x61": {
    description: text("16x44x61"),
  },
  "18x32x61": {
    description: text("18x32x61V2"),
    picture: require("./pictures/lockers/18x32x61.svg"),
  },
  "18x44x61": {
    description: text("18x44x61V2"),
    picture: require("./pictures/lockers/18x44x61.svg"),
  },
  "19x41x67": {
    description: text("19x41x67"),
    picture: require("./pictures/lockers/19x41x67.svg"),
  },
  "23x34x58": {
    description: text("23x34x58"),
    picture: require("./pictures/lockers/23x34x58.svg"),
  },
  "27x44x52": {
    description: text("27x44x52V2"),
    picture: require("./pictures/lockers/27x44x52.svg"),
  },
  "30x40x60": {
    description: text("30x40x60V2"),
    picture: require("./pictures/lockers/30x40x60.svg"),
  },
  "35x44x61": {
    description: text("35x44x61"),
    picture: require("./pictures/lockers/35x44x61.svg"),
  },
  "36x44x61": {
    description: text("36x44x61V2"),
    picture: require("./pictures/lockers/36x44x61.svg"),
  },
  "37x44x61": {
    description: text("37x44x61V2"),
    picture: require("./pictures/lockers/37x44x61.svg"),
  },
  "38x32x61": {
    description: text("38x32x61V2"),
    picture: require("./pictures/lockers/38x32x61.svg"),
  },
  "38x41x67": {
    description: text("38x41x67"),
    picture: require("./pictures/lockers/38x41x67.svg"),
  },
  "45x19x61": {
    description: text("45x19x61"),
    picture: require("./pictures/lockers/45x19x61.svg"),
  },
  "55x40x60": {
    description: text("55x40x60V2"),
    picture: require("./pictures/lockers/55x40x60.svg"),
  },
  "61x34x58": {
    description: text("61x34x58"),
    picture: require("./pictures/lockers/61x34x58.svg"),
  },
  "73x44x61": {
    description: text("73x44x61"),
    picture: require("./pictures/lockers/73x44x61.svg"),
  },
  "74x44x61": {
    description: text("74x44x61V2"),
    picture: require("./pictures/lockers/74x44x61.svg"),
  },
  "85x40x60": {
    description: text("85x40x60V2"),
    picture: require("./pictures/lockers/85x40x60.svg"),
  },
};

const sizeOf = (dimensions: string | null | undefined) =>
  dimensions && Object.hasOwn(sizes, dimensions) ? sizes[dimensions] : undefined;

/** Describes what fits into a locker of this size. */
export function getLockerTranslatedDescription(dimensions?: string | null) {
  return appTranslator.t(sizeOf(dimensions)?.description ?? text("DefaultV2"));
}

/** The pictures of a locker: a drawing and, if the store has one, its own photo. */
export function getLockerImages(
  dimensions?: string | null,
  pictureId?: string | null,
): ImageProps["source"][] {
  const drawing = sizeOf(dimensions)?.picture ?? defaultPicture;
  const { url } = Config.pictures;
  return pictureId && url ? [drawing, `${url}/${pictureId}/`] : [drawing];
}
