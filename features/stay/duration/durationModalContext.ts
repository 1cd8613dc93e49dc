import { createContext, useContext } from "react";

interface DurationModalState {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
}

export const DurationModalContext = createContext<Partial<DurationModalState>>({});
DurationModalContext.displayName = "DurationModal";

/** Tells whether people are choosing dates on this screen. Empty outside of a provider. */
export const useDurationModalContext = () => useContext(DurationModalContext);
