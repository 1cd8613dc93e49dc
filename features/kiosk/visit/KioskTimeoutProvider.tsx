import { type ReactNode, useEffect, useEffectEvent, useMemo, useState } from "react";
import { AppState } from "react-native";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import { createCountdown } from "./countdown";

interface KioskTimeout {
  /** Somebody is there. */
  resetTimeout: () => void;
  /** Milliseconds without a sign of anybody. */
  getQuietMs: () => number;
  /** Set while the warning shows: when the time runs out, in the time of `performance.now`. */
  endsAt: number | undefined;
}

const [KioskTimeoutContext, useKioskTimeout] =
  createNonNullableContext<KioskTimeout>("KioskTimeout");
export { useKioskTimeout };

interface Props {
  onTimeout: () => void;
  /** Nobody may be sent away now. */
  isResting?: boolean;
  /** While nobody comes, nothing runs out. */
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
