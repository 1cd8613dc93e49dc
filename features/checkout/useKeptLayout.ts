import { useEffect } from "react";

import { createZustandStore } from "@tarvik/storage/createZustandStore";

/**
 * While something is typed or being paid, the checkout keeps its layout. Switching between phone
 * and desktop would lose it.
 */
export const useKeptLayout = createZustandStore({
  name: "checkoutLayout",
  initializer: () => ({ isKept: false }),
});

export function useKeepLayout(isNeeded: boolean) {
  useEffect(() => {
    if (!isNeeded) return;
    useKeptLayout.setState({ isKept: true });
    return () => useKeptLayout.setState({ isKept: false });
  }, [isNeeded]);
}
