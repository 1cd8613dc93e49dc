import type { ReactNode } from "react";

import type { ListStop, StopOffsets } from "./listStops";

export interface ListSheetProps {
  offsets: StopOffsets;
  stop: ListStop;
  onChangeStop: (stop: ListStop) => void;
  /** The distance from the top of the screen to the fully raised list. */
  top: number;
  /** The line by which the list is dragged. */
  head: ReactNode;
  /** Floats over the map, right above the list. */
  above?: ReactNode;
  children: ReactNode;
}
