import * as Location from "expo-location";
import { Linking } from "react-native";

import type { DevicePoint, LocationPermission, LocationService } from "./types";

const toPermission = (response: Location.PermissionResponse): LocationPermission => ({
  status: response.status,
  granted: response.granted,
  canAskAgain: response.canAskAgain,
  expires: response.expires,
});

const toPoint = ({ coords }: Location.LocationObject): DevicePoint => ({
  latitude: coords.latitude,
  longitude: coords.longitude,
  accuracy: coords.accuracy ?? undefined,
});

export const locationService: LocationService = {
  getPermission: async () => toPermission(await Location.getForegroundPermissionsAsync()),
  requestPermission: async () => toPermission(await Location.requestForegroundPermissionsAsync()),
  async getLastKnownPosition(options) {
    const fix = await Location.getLastKnownPositionAsync(options);
    return fix ? toPoint(fix) : undefined;
  },
  getCurrentPosition: async () =>
    toPoint(
      await Location.getCurrentPositionAsync({
        accuracy: Location.Accuracy.Balanced,
        // Don't let the system show its own question. Closing it brings the app to the front again,
        // where the app looks for the position anew, and the question would come back.
        mayShowUserSettingsDialog: false,
      }),
    ),
  openSettings: () => Linking.openSettings(),
};
