import { Platform } from "react-native";

/** For a component catalogue: shows what follows as another platform has it. */
export const platformLoader = (os: typeof Platform.OS) => async () => {
  Platform.OS = os;
};
