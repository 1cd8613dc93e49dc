import type { ImageRequireSource } from "react-native";

import type { MarkerLook } from "./types";

/** Made by scripts/drawMarkerImages.ts. Markers with the same picture share its memory. */
const images: Record<MarkerLook["size"], Record<string, ImageRequireSource>> = {
  large: {
    plain: require("./images/large.png"),
    focused: require("./images/largeFocused.png"),
    favorite: require("./images/largeFavorite.png"),
  },
  medium: {
    plain: require("./images/medium.png"),
    focused: require("./images/mediumFocused.png"),
    favorite: require("./images/mediumFavorite.png"),
  },
  small: {
    plain: require("./images/small.png"),
    focused: require("./images/smallFocused.png"),
    favorite: require("./images/smallFavorite.png"),
  },
};

export const markerImage = ({ size, isFocused, isFavorite }: MarkerLook) =>
  images[size][isFocused ? "focused" : isFavorite ? "favorite" : "plain"];

export const pinImage: ImageRequireSource = require("./images/pin.png");
