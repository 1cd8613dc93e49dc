import { getApps } from "react-native-map-link";

import type { MapsTarget } from "./mapsTarget";
import { useMapsApps } from "./useMapsApps";

export async function openMapsApp({ name, placeId, forceLatLon, ...target }: MapsTarget) {
  const apps = await getApps({
    ...target,
    title: name,
    googlePlaceId: placeId,
    googleForceLatLon: forceLatLon,
    alwaysIncludeGoogle: true,
    directionsMode: "walk",
  });
  if (apps.length > 1) useMapsApps.setState({ apps, isOpen: true });
  else await apps[0]?.open();
}
