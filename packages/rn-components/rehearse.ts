import type { ReactElement } from "react";

/** Only browsers need this. The phone's code is compiled already. */
export function rehearse(_draw: () => ReactElement) {}
