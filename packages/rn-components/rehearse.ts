import type { ReactElement } from "react";

/** The phone's code comes compiled. */
export function rehearse(_draw: () => ReactElement) {}
