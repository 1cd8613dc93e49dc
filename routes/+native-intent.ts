export { redirectSystemPath } from "@/shell/links/incomingPath";
