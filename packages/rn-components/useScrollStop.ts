import type { ScrollViewProps } from "react-native";

/** Phones scroll without it. */
export const useScrollStop = (): Partial<ScrollViewProps> => ({});
