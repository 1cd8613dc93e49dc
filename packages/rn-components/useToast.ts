import { createContext, useContext, useMemo, type ReactNode } from "react";

export const TOAST_TYPES = ["DEFAULT", "ERROR", "SUCCESS", "WARNING", "INFO"] as const;
export type ToastType = (typeof TOAST_TYPES)[number];

export interface ToastOptions {
  type?: ToastType;
  /** Milliseconds until the toast disappears. With 0, it stays until it is hidden. */
  duration?: number;
  /** Shown before the message. */
  icon?: ReactNode;
}

export interface ToastHost {
  show: (message: ReactNode, options?: ToastOptions) => string;
  update: (id: string, message: ReactNode, options?: ToastOptions) => void;
  hide: (id: string) => void;
  hideAll: () => void;
}

/** Empty if there is no `ToastProvider` above. */
export const ToastHostContext = createContext<Partial<ToastHost>>({});

const silentHost: ToastHost = { show: () => "", update() {}, hide() {}, hideAll() {} };

/** Shows toasts in the nearest `ToastProvider`. The returned object only changes if that does. */
export function useToast() {
  const host = useContext(ToastHostContext);
  return useMemo(() => {
    const controller = { ...silentHost, ...host };
    return {
      ...controller,
      success: (message: ReactNode) => controller.show(message, { type: "SUCCESS" }),
      error: (message: ReactNode) => controller.show(message, { type: "ERROR" }),
      isReady: Object.keys(host).length > 0,
    };
  }, [host]);
}
