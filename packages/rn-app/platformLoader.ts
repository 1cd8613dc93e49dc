import { Platform } from "react-native";

/** For the component gallery: renders the next components as on another platform. */
export const platformLoader = (os: typeof Platform.OS) => async () => {
  Platform.OS = os;
};
