import { appTranslator } from "@tarvik/i18n/appTranslator";
import { showLocation } from "react-native-map-link";

import type { MapsTarget } from "./mapsTarget";

export async function openMapsApp({ name, placeId, forceLatLon, ...target }: MapsTarget) {
  await showLocation({
    ...target,
    title: name,
    googlePlaceId: placeId,
    googleForceLatLon: forceLatLon,
    alwaysIncludeGoogle: true,
    directionsMode: "walk",
    dialogTitle: appTranslator.t("directions:nativeDirectionsModal.title"),
    dialogMessage: appTranslator.t("directions:nativeDirectionsModal.message"),
    cancelText: appTranslator.t("directions:nativeDirectionsModal.cancel"),
  });
}
