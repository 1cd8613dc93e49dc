import type { ReactNode } from "react";

import type { ListStop, StopOffsets } from "./listStops";

export interface ListSheetProps {
  offsets: StopOffsets;
  stop: ListStop;
  onChangeStop: (stop: ListStop) => void;
  /** From the top of the screen to the list's highest place. */
  top: number;
  /** The line by which the list is dragged. */
  head: ReactNode;
  /** Floats over the map, right above the list. */
  above?: ReactNode;
  children: ReactNode;
}
