import * as Application from "expo-application";

export const installedVersion = Application.nativeApplicationVersion;
