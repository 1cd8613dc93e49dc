import type { ComponentType } from "react";

import { useIsLowWindow } from "./useIsLowWindow";

interface Props {
  of: ComponentType<{ width: number; height: number }>;
  width?: number;
  height?: number;
}

/** The illustration above a step's text. It is left out if there is little room. */
export function Artwork({ of: Illustration, width = 160, height = width }: Props) {
  return useIsLowWindow() ? null : <Illustration {...{ width, height }} />;
}
