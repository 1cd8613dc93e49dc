import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface FootRoom {
  /**
   * The height of the buttons at the bottom of the current screen, including the system's inset.
   */
  height: number;
  setHeight: (height: number) => void;
}

/**
 * Messages that stay are shown above these buttons. Otherwise, the one about a missing network
 * would cover the button that shows a booking's code.
 */
export const useFootRoom = createZustandStore<FootRoom>({
  name: "useFootRoom",
  initializer: (set) => ({ height: 0, setHeight: (height) => set({ height }) }),
});
