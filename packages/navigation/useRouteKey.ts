import { useRoute } from "expo-router";

/** Identifies this visit to a screen, also after the browser's Back and Forward. */
export const useRouteKey = () => useRoute().key;
