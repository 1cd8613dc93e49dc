import { type ReactNode, useState } from "react";

interface Props {
  isOpen: boolean;
  children: ReactNode;
}

/** Draws a sheet from its first opening on: the screen below is there sooner without it. */
export function AfterOpening({ isOpen, children }: Props) {
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);
  return wasOpen || isOpen ? children : null;
}
