export { OpeningHoursTag } from "./OpeningHoursTag";
export { openingForStay } from "./openingTexts";
export { StayFields } from "./stay/StayFields";
export { useStayParams } from "./stay/useStayParams";
export { useStoreHours } from "./stay/useStoreHours";
export { StoreFacts } from "./StoreFacts";
export { StorePicture } from "./StorePicture";
