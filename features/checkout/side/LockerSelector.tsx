import type { ParsedStorageSpot } from "@/features/booking";
import { useLockerSelector } from "@/features/stay";

import { LockerList } from "./LockerList";

/** Chooses locker doors in wide windows, where the price is next to them. */
export function LockerSelector({ selectedStore }: { selectedStore: ParsedStorageSpot }) {
  return <LockerList lockers={useLockerSelector({ selectedStore })} />;
}
