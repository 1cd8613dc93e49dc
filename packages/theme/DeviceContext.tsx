import { useDeviceContext } from "twrnc";

import { tw } from "./tw";

/** Keeps `tw` in step with the window. Mounted once, above every screen. */
export function DeviceContext() {
  useDeviceContext(tw);
  return null;
}
