export { useKioskStore } from "./useKioskStore";
