/** The service's SDK needs a phone. */
export { cardSdk } from "./standIn";
