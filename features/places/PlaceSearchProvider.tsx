import { useQueryClient } from "@tanstack/react-query";
import { useEffect } from "react";

import { useSearchedPlace } from "@/features/booking";

import { getHeldIPPosition, useCurrentGPSPosition } from "../location/devicePosition";
import { useLocation } from "../location/useLocation";
import { useLocationPermission } from "../location/useLocationPermission";
import { GooglePlace } from "./googlePlace";
import { getPlaceSearch, usePlaceSearch } from "./placeSearch";
import type { Coordinates } from "./types";

interface Props {
  googleMapApiKey: string;
  language: string;
}

/** Connects the place search to the maps service and the device's position. */
export function PlaceSearchProvider({ googleMapApiKey, language }: Props) {
  const client = useQueryClient();
  const { hasPermission = false } = useLocationPermission();
  const [position, fetchPosition] = useCurrentGPSPosition({ enabled: hasPermission });
  const { initLocationSearch } = useLocation();

  useEffect(() => {
    const services = new GooglePlace(googleMapApiKey, language);
    usePlaceSearch.setState({ _getPlaceServices: () => services });
  }, [googleMapApiKey, language]);

  useEffect(() => {
    async function _getCurrentPosition() {
      try {
        return await fetchPosition();
      } catch (error) {
        const held = position ?? getHeldIPPosition(client);
        if (held) return held;
        throw error;
      }
    }
    usePlaceSearch.setState({ _getCurrentPosition });
  }, [client, position, fetchPosition]);

  useEffect(() => useSearchedPlace.setState({ initLocationSearch }), [initLocationSearch]);

  useEffect(() => {
    const searchAround = (point: Coordinates) => void getPlaceSearch().searchAround(point);
    useSearchedPlace.setState({ searchAround });
  }, []);

  return null;
}
