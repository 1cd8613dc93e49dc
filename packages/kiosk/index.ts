export { checkClock, useClockLag } from "./backEndTime";
export { useKioskStore } from "./useKioskStore";
