import { getSupportedSources, useStorageSpot } from "@/features/booking";

export const useSupportsReservationSource = () => getSupportedSources(useStorageSpot());
