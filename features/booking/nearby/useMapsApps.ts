import { create } from "zustand";

export interface MapsApp {
  name: string;
  /** Shows there what was asked for. */
  open: () => Promise<unknown>;
}

/** The maps apps that somebody can choose from just now. */
export const useMapsApps = create<{ apps: MapsApp[]; isOpen: boolean }>(() => ({
  apps: [],
  isOpen: false,
}));
