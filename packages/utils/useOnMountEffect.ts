import { useEffect, type EffectCallback } from "react";

export function useOnMountEffect(effect: EffectCallback) {
  // eslint-disable-next-line react-hooks/exhaustive-deps
  useEffect(effect, []);
}
