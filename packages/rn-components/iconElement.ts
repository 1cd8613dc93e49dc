import { cloneElement, isValidElement, type ReactNode } from "react";

/** The icon with a size and colour, unless it sets its own. */
export function withIconLook(icon: ReactNode, look: Record<string, unknown>) {
  if (!isValidElement<Record<string, unknown>>(icon)) return icon;
  const own = Object.fromEntries(
    Object.entries(icon.props).filter(([, value]) => value !== undefined),
  );
  return cloneElement(icon, { ...look, ...own });
}

/** The icon with a size and colour, whatever it sets itself. */
export function withForcedIconLook(icon: ReactNode, look: Record<string, unknown>) {
  return isValidElement<Record<string, unknown>>(icon) ? cloneElement(icon, look) : icon;
}
