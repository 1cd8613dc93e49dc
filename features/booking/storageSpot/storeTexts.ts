import { getWalkingTime } from "@tarvik/stores/getWalkingTime";

/** "7 min → Central Station", for a distance in metres. */
export function poiToString({
  name,
  distance,
  locale,
}: {
  name: string;
  distance: number;
  locale: string;
}) {
  return `${getWalkingTime(distance, locale)} → ${name}`;
}

interface AddressedStore {
  address?: { street?: string | null; zipCode?: string | null } | null;
  city?: { name?: string | null } | null;
}

export function getDirectionsText({ address, city }: AddressedStore) {
  return [address?.street, city?.name, address?.zipCode].filter(Boolean).join(", ").trim();
}
