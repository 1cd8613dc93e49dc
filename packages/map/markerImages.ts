import type { ImageRequireSource } from "react-native";

import type { MarkerLook } from "./types";

type Pictures = Record<"plain" | "focused" | "favorite", ImageRequireSource> & {
  focusedFavorite?: ImageRequireSource;
};

/** Made by scripts/drawMarkerImages.ts. Markers with the same picture share its memory. */
const images: Record<MarkerLook["size"], Pictures> = {
  large: {
    plain: require("./images/large.png"),
    focused: require("./images/largeFocused.png"),
    favorite: require("./images/largeFavorite.png"),
  },
  medium: {
    plain: require("./images/medium.png"),
    focused: require("./images/mediumFocused.png"),
    favorite: require("./images/mediumFavorite.png"),
    focusedFavorite: require("./images/mediumFocusedFavorite.png"),
  },
  small: {
    plain: require("./images/small.png"),
    focused: require("./images/smallFocused.png"),
    favorite: require("./images/smallFavorite.png"),
  },
};

export function markerImage({ size, isFocused, isFavorite }: MarkerLook) {
  const { plain, focused, favorite, focusedFavorite = focused } = images[size];
  if (isFocused) return isFavorite ? focusedFavorite : focused;
  return isFavorite ? favorite : plain;
}

export const pinImage: ImageRequireSource = require("./images/pin.png");
