import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
} from "react";

import { type ToastHost, ToastHostContext } from "./useToast";

type Host = Partial<ToastHost>;

const OverlaysContext = createContext((_overlay: Host) => () => {});

/**
 * Shows its children's toasts in the overlay that is open. On the page, they would be hidden under
 * it. Each of the overlays must contain a `ToastPlace`.
 */
export function ToastsInFront({ children }: { children: ReactNode }) {
  const page = useContext(ToastHostContext);
  const overlays = useRef<Host[]>([]);

  const host = useMemo(() => {
    const self: Host = {
      ...page,
      show(...toast) {
        const front = overlays.current.at(-1);
        // In the component gallery, overlays have no toasts of their own.
        return (front && front !== self ? front : page).show?.(...toast) ?? "";
      },
    };
    return self;
  }, [page]);

  const enter = useCallback((overlay: Host) => {
    overlays.current.push(overlay);
    return () => void overlays.current.splice(overlays.current.indexOf(overlay), 1);
  }, []);

  return (
    <OverlaysContext value={enter}>
      <ToastHostContext value={host}>{children}</ToastHostContext>
    </OverlaysContext>
  );
}

export function ToastPlace() {
  const enter = useContext(OverlaysContext);
  const overlay = useContext(ToastHostContext);
  useEffect(() => enter(overlay), [enter, overlay]);
  return null;
}
