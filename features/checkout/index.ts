export { getFailureText } from "./getFailureText";
