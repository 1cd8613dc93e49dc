import { tw } from "./tw";

/** Whether the compact layout applies: always on the phone, below the large width in a browser. */
export function prefixMatchSmallOrNative() {
  return !tw.prefixMatch("lg") || tw.prefixMatch("ios") || tw.prefixMatch("android");
}
