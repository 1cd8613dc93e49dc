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
 * For parts that decide outside their overlays and speak while one of them is open: the page's own
 * toasts would lie under it. Each of the overlays holds a `ToastPlace`.
 */
export function ToastsInFront({ children }: { children: ReactNode }) {
  const page = useContext(ToastHostContext);
  const overlays = useRef<Host[]>([]);

  const host = useMemo(() => {
    const self: Host = {
      ...page,
      show(...toast) {
        const front = overlays.current.at(-1);
        // An overlay in a catalogue has no toasts of its own.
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
