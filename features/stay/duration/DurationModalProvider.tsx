import { type PropsWithChildren, useMemo, useState } from "react";

import { DurationModalContext } from "./durationModalContext";

export function DurationModalProvider({ children }: PropsWithChildren) {
  const [isVisible, setIsVisible] = useState(false);
  const value = useMemo(() => ({ isVisible, setIsVisible }), [isVisible]);
  return <DurationModalContext value={value}>{children}</DurationModalContext>;
}
