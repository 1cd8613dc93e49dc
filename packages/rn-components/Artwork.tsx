import type { ComponentType } from "react";

import { useIsLowWindow } from "./useIsLowWindow";

interface Props {
  of: ComponentType<{ width: number; height: number }>;
  width?: number;
  height?: number;
}

/** The illustration above a step's words, where there is room for both. */
export function Artwork({ of: Illustration, width = 160, height = width }: Props) {
  return useIsLowWindow() ? null : <Illustration {...{ width, height }} />;
}
