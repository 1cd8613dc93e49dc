import { type ReactNode, useState } from "react";

interface Props {
  isOpen: boolean;
  children: ReactNode;
}

/**
 * Renders a sheet only when it is opened for the first time, so that the screen below appears
 * sooner.
 */
export function AfterOpening({ isOpen, children }: Props) {
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);
  return wasOpen || isOpen ? children : null;
}
