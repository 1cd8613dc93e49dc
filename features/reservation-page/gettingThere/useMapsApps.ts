import { create } from "zustand";

export interface MapsApp {
  name: string;
  /** Opens the app with the way to the store. */
  open: () => Promise<unknown>;
}

/** The maps apps that the customer can choose from, and whether they are on screen. */
export const useMapsApps = create<{ apps: MapsApp[]; isOpen: boolean }>(() => ({
  apps: [],
  isOpen: false,
}));
