export { settleAtStore } from "./settleAtStore";
export { StayFields, type StayStore } from "./StayFields";
export { useStayParams } from "./useStayParams";
export { useStoreHours } from "./useStoreHours";
