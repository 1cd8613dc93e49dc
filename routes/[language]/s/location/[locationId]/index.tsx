export { ComingScreen as default } from "@/shell/ComingScreen";
