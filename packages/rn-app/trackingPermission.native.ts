import {
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
} from "expo-tracking-transparency";

export async function requestTrackingPermission() {
  await requestTrackingPermissionsAsync();
}

export async function readTrackingStatus() {
  return (await getTrackingPermissionsAsync()).status;
}
