import type { OtherTabs } from "./types";

/** A phone runs the app once. */
export const otherTabs: OtherTabs = {
  onChange: () => () => {},
  takeTurns: (_name, step) => step(),
  startAnew: () => {},
};
