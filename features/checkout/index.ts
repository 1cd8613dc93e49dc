export { getCouponFault, getFailureText } from "./getFailureText";
