import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";
import { Platform } from "react-native";

import type { ConsentPreferences } from "./preferences";

type ConsentDialog = "dialog" | "preferences";

interface CookiePreferencesState {
  currentDialog: ConsentDialog | false;
  /** Absent until a visitor of the web build has decided. */
  preferences: ConsentPreferences | undefined;
  /** By the ids of the tools that events are handed on to. */
  destinationPreferences: Record<string, boolean> | undefined;
  openPreferences: () => void;
  setCurrentDialog: (dialog: ConsentDialog | false) => void;
  setPreferences: (preferences: ConsentPreferences) => void;
  setDestinationPreferences: (preferences: Record<string, boolean>) => void;
}

const GRANTED = { functional: true, marketingAndAnalytics: true, advertising: true };

/** What may be recorded and loaded. On the phone everything is granted from the start. */
export const useCookiePreferences = createZustandStore<CookiePreferencesState>({
  name: "useCookiePreferences",
  // Don't store which question is shown: each tab has its own.
  persistStore: {
    key: PersistencyKeys.COOKIE_PREFERENCES_STORE,
    only: ["preferences", "destinationPreferences"],
  },
  initializer: (set) => ({
    currentDialog: false,
    preferences: Platform.OS === "web" ? undefined : GRANTED,
    destinationPreferences: undefined,
    openPreferences: () => set({ currentDialog: "preferences" }),
    setCurrentDialog: (currentDialog) => set({ currentDialog }),
    setPreferences: (preferences) => set({ preferences }),
    setDestinationPreferences: (destinationPreferences) => set({ destinationPreferences }),
  }),
});
