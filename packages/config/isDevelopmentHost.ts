import Constants, { ExecutionEnvironment } from "expo-constants";

/** The general-purpose preview client, which lacks the native parts of most outside services. */
export const isDevelopmentHost =
  Constants.executionEnvironment === ExecutionEnvironment.StoreClient;
