export { checkClock, isTimeKnown, useClockLag } from "./backEndTime";
