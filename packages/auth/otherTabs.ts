import type { OtherTabs } from "./types";

/** Phones have no tabs, so there is nobody to listen to or to wait for. */
export const otherTabs: OtherTabs = {
  onChange: () => () => {},
  takeTurns: (_name, step) => step(),
  startAnew: () => {},
};
