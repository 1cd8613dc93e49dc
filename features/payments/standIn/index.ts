export { cardSdk } from "./cardSdk";
