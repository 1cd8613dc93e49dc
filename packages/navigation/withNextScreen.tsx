import { type ComponentType, useEffect } from "react";

import { nop } from "@tarvik/utils/nop";

/** Fetches the next screen's code while this one is being read. */
export function withNextScreen(Screen: ComponentType, loadNext: () => Promise<unknown>) {
  return function ScreenWithNext() {
    useEffect(() => {
      // Lost, it is asked for again when that screen opens.
      loadNext().catch(nop);
    }, []);
    return <Screen />;
  };
}
