import { cloneElement, isValidElement, type ReactNode } from "react";

/** Gives an icon a size and a colour, unless it has its own. */
export function withIconLook(icon: ReactNode, look: Record<string, unknown>) {
  if (!isValidElement<Record<string, unknown>>(icon)) return icon;
  const own = Object.fromEntries(
    Object.entries(icon.props).filter(([, value]) => value !== undefined),
  );
  return cloneElement(icon, { ...look, ...own });
}

/** Gives an icon a size and a colour, even if it has its own. */
export function withForcedIconLook(icon: ReactNode, look: Record<string, unknown>) {
  return isValidElement<Record<string, unknown>>(icon) ? cloneElement(icon, look) : icon;
}
