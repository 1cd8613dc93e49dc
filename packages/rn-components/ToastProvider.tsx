import { tw } from "@tarvik/theme/tw";
import { useEffect, useMemo, useRef, useState, type ComponentType, type ReactNode } from "react";
import { Animated, Easing, Platform, View } from "react-native";

import { CustomToast, type CustomToastProps } from "./CustomToast";
import { ToastHostContext, type ToastHost, type ToastOptions, type ToastType } from "./useToast";

interface Toast extends ToastOptions {
  id: string;
  message: ReactNode;
  leaving?: boolean;
}

export interface ToastProviderProps {
  /** The distance of the toasts from the top or the bottom. */
  offset?: number;
  placement?: "top" | "bottom";
  /** How many milliseconds a toast stays if it has no duration of its own. */
  duration?: number;
  animationDuration?: number;
  /** Components that replace the standard toast, by type. */
  renderType?: Partial<Record<ToastType, ComponentType<CustomToastProps>>>;
  children?: ReactNode;
}

let lastId = 0;

/** Shows the toasts that its children create with `useToast`. */
export function ToastProvider({
  offset = 0,
  placement = "top",
  duration = 6000,
  animationDuration = 300,
  renderType,
  children,
}: ToastProviderProps) {
  const [toasts, setToasts] = useState<Toast[]>([]);

  const host = useMemo<ToastHost>(() => {
    const change = (matches: (toast: Toast) => boolean, changes: Partial<Toast>) =>
      setToasts((shown) =>
        shown.map((toast) => (matches(toast) ? { ...toast, ...changes } : toast)),
      );
    return {
      show(message, options) {
        const id = `toast-${++lastId}`;
        // If the same text is on screen already, the new toast replaces it.
        setToasts((shown) => [
          ...shown.filter((toast) => typeof message !== "string" || toast.message !== message),
          { ...options, id, message },
        ]);
        return id;
      },
      update: (id, message, options) => change((toast) => toast.id === id, { ...options, message }),
      hide: (id) => change((toast) => toast.id === id, { leaving: true }),
      hideAll: () => change(() => true, { leaving: true }),
    };
  }, []);

  return (
    <ToastHostContext value={host}>
      {children}
      {toasts.length > 0 && (
        <View
          pointerEvents="box-none"
          style={[tw`absolute inset-x-0 z-max elevation-12`, { [placement]: offset }]}
        >
          {toasts.map(({ leaving = false, ...toast }) => {
            const Row = renderType?.[toast.type ?? "DEFAULT"] ?? CustomToast;
            return (
              <ToastSlot
                key={toast.id}
                leaving={leaving}
                from={placement === "top" ? -1 : 1}
                duration={toast.duration ?? duration}
                animationDuration={animationDuration}
                onExpire={() => host.hide(toast.id)}
                onGone={() => setToasts((shown) => shown.filter(({ id }) => id !== toast.id))}
              >
                <Row {...toast} />
              </ToastSlot>
            );
          })}
        </View>
      )}
    </ToastHostContext>
  );
}

interface ToastSlotProps {
  leaving: boolean;
  /** The side it slides in from: -1 is above, 1 below. */
  from: -1 | 1;
  duration: number;
  animationDuration: number;
  onExpire: () => void;
  onGone: () => void;
  children: ReactNode;
}

/** Moves a toast in, and out again when its time is over. */
function ToastSlot({
  leaving,
  from,
  duration,
  animationDuration,
  onExpire,
  onGone,
  children,
}: ToastSlotProps) {
  const [presence] = useState(() => new Animated.Value(0));
  const callbacks = useRef({ onExpire, onGone });
  useEffect(() => {
    callbacks.current = { onExpire, onGone };
  });

  useEffect(() => {
    const slide = Animated.timing(presence, {
      toValue: leaving ? 0 : 1,
      duration: animationDuration,
      easing: leaving ? Easing.in(Easing.cubic) : Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== "web",
    });
    slide.start(({ finished }) => finished && leaving && callbacks.current.onGone());
    return () => slide.stop();
  }, [leaving, presence, animationDuration]);

  useEffect(() => {
    if (duration <= 0) return;
    const timer = setTimeout(() => callbacks.current.onExpire(), duration);
    return () => clearTimeout(timer);
  }, [duration]);

  const translateY = presence.interpolate({ inputRange: [0, 1], outputRange: [from * 120, 0] });
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[
        tw`w-full max-w-[512px] self-center`,
        { opacity: presence, transform: [{ translateY }] },
      ]}
    >
      {children}
    </Animated.View>
  );
}
