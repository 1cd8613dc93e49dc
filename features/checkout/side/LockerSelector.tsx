import type { ParsedStorageSpot } from "@/features/booking";
import { useLockerSelector } from "@/features/stay";

import { LockerList } from "./LockerList";

/** Chooses locker doors where the price stands beside them. */
export function LockerSelector({ selectedStore }: { selectedStore: ParsedStorageSpot }) {
  return <LockerList lockers={useLockerSelector({ selectedStore })} />;
}
