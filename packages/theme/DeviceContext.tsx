import { useDeviceContext } from "twrnc";

import { tw } from "./tw";

/** Tells `tw` the window's size. Rendered once, above all screens. */
export function DeviceContext() {
  useDeviceContext(tw);
  return null;
}
