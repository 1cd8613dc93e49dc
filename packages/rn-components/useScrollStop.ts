import type { ScrollViewProps } from "react-native";

/** Only browsers need this. */
export const useScrollStop = (): Partial<ScrollViewProps> => ({});
