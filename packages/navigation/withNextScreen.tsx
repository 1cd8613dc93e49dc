import { type ComponentType, useEffect } from "react";

import { nop } from "@tarvik/utils/nop";
import { whenIdle } from "@tarvik/utils/whenIdle";

/** Fetches the next screen's code while this one is being read. */
export function withNextScreen(Screen: ComponentType, loadNext: () => Promise<unknown>) {
  return function ScreenWithNext() {
    // Lost, it is asked for again when that screen opens.
    useEffect(() => whenIdle(() => void loadNext().catch(nop)), []);
    return <Screen />;
  };
}
