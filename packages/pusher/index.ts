export { PusherProvider, usePusher } from "./PusherProvider";
