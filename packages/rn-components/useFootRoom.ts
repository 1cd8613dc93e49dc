import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface FootRoom {
  /** What the buttons at the foot of the screen in view take, the system's inset included. */
  height: number;
  setHeight: (height: number) => void;
}

/** Lasting messages stand above it: without a network, nothing may cover the code's button. */
export const useFootRoom = createZustandStore<FootRoom>({
  name: "useFootRoom",
  initializer: (set) => ({ height: 0, setHeight: (height) => set({ height }) }),
});
