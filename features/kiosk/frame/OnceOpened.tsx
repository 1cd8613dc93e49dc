import { type ReactElement, type ReactNode, useState } from "react";

/**
 * An overlay that mounts when it first opens: each screen has half a dozen of them, and guests wait
 * for the screen, not for what they may never open.
 */
export function OnceOpened({
  children,
}: {
  children: ReactElement<{ visible: boolean }>;
}): ReactNode {
  const { visible } = children.props;
  const [wasOpened, setWasOpened] = useState(visible);
  if (visible && !wasOpened) setWasOpened(true);
  return visible || wasOpened ? children : null;
}
