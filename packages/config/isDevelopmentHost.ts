import Constants, { ExecutionEnvironment } from "expo-constants";

/**
 * Whether the app runs in the general-purpose preview client, which lacks the native parts of most
 * outside services.
 */
export const isDevelopmentHost =
  Constants.executionEnvironment === ExecutionEnvironment.StoreClient;
