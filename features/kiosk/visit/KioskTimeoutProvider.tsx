import { type ReactNode, useEffect, useEffectEvent, useMemo, useState } from "react";
import { AppState } from "react-native";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import { createCountdown } from "./countdown";

interface KioskTimeout {
  /** Starts the countdown again, as somebody is there. */
  resetTimeout: () => void;
  /** The milliseconds since the last sign of anybody. */
  getQuietMs: () => number;
  /**
   * The time at which the countdown ends, as `performance.now` counts. Only set while the warning
   * shows.
   */
  endsAt: number | undefined;
}

const [KioskTimeoutContext, useKioskTimeout] =
  createNonNullableContext<KioskTimeout>("KioskTimeout");
export { useKioskTimeout };

interface Props {
  onTimeout: () => void;
  /** Stops the countdown, because the guest may not leave now. */
  isResting?: boolean;
  /** Starts the countdown only at the first touch. */
  startsOnTouch?: boolean;
  children: ReactNode;
}

export function KioskTimeoutProvider({
  onTimeout,
  isResting = false,
  startsOnTouch = false,
  children,
}: Props) {
  const [countdown] = useState(createCountdown);
  const [endsAt, setEndsAt] = useState<number>();
  const runOut = useEffectEvent(onTimeout);

  useEffect(() => {
    if (isResting) return;
    countdown.start({ onWarning: setEndsAt, onEnd: () => runOut() });
    if (!startsOnTouch) countdown.noticeSign();
    const subscription = AppState.addEventListener("change", (state) => {
      if (state === "active") countdown.noticeSign();
    });
    return () => {
      subscription.remove();
      countdown.stop();
    };
  }, [countdown, isResting, startsOnTouch]);

  const value = useMemo(
    () => ({ resetTimeout: countdown.noticeSign, getQuietMs: countdown.getQuietMs, endsAt }),
    [countdown, endsAt],
  );
  return <KioskTimeoutContext value={value}>{children}</KioskTimeoutContext>;
}
