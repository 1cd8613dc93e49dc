import { createContext, useContext } from "react";

interface DurationModalState {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
}

export const DurationModalContext = createContext<Partial<DurationModalState>>({});
DurationModalContext.displayName = "DurationModal";

/** Whether dates are being chosen on this screen; an empty record outside of a provider. */
export const useDurationModalContext = () => useContext(DurationModalContext);
