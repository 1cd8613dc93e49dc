export { KioskLayout, KioskRoot } from "./lazyParts";
export { overrideUseKioskRouteParams } from "./start/useKioskRouteParams";
