import Constants from "expo-constants";

/** The name of the machine that serves this development build. */
export const getDevelopmentMachine = () => Constants.expoConfig?.hostUri?.split(":")[0];
