import { openExternalURL } from "@tarvik/rn-app/openLink";

import type { MapsTarget } from "./mapsTarget";

/** A browser can't list the maps apps. On a phone, the system offers them for this address. */
export async function openMapsApp({ latitude, longitude, name, placeId, forceLatLon }: MapsTarget) {
  const query = new URLSearchParams({
    api: "1",
    destination: !forceLatLon && name ? name : `${latitude},${longitude}`,
    travelmode: "walking",
  });
  if (placeId) query.set("destination_place_id", placeId);
  await openExternalURL(`https://www.google.com/maps/dir/?${query}`, "_blank");
}
