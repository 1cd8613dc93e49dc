import { useEffect, useRef } from "react";

/** The value at the previous render. */
export function usePreviousValue<Value>(value: Value): Value | undefined {
  const previous = useRef<Value | undefined>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  // eslint-disable-next-line react-hooks/refs
  return previous.current;
}
