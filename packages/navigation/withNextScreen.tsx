import { type ComponentType, useEffect } from "react";

import { nop } from "@tarvik/utils/nop";
import { whenIdle } from "@tarvik/utils/whenIdle";

/** Loads the next screen's code while people look at this one. */
export function withNextScreen(Screen: ComponentType, loadNext: () => Promise<unknown>) {
  return function ScreenWithNext() {
    // If this fails, the code is loaded when that screen opens.
    useEffect(() => whenIdle(() => void loadNext().catch(nop)), []);
    return <Screen />;
  };
}
