import { useQueryClient } from "@tanstack/react-query";
import { useEffect } from "react";

import { getHeldIPPosition, useCurrentGPSPosition } from "./location/devicePosition";
import { useLocationPermission } from "./location/useLocationPermission";
import { GooglePlace } from "./googlePlace";
import { usePlaceSearch } from "./placeSearch";

interface Props {
  googleMapApiKey: string;
  language: string;
}

/** Connects the place search to the maps service and the device's position. */
export function PlaceSearchProvider({ googleMapApiKey, language }: Props) {
  const client = useQueryClient();
  const { hasPermission = false } = useLocationPermission();
  const [position, fetchPosition] = useCurrentGPSPosition({ enabled: hasPermission });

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

  return null;
}
