export { StoreFacts } from "./StoreFacts";
export { StorePicture } from "./StorePicture";
