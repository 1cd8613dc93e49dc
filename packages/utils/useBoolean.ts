import { useCallback, useState } from "react";

/** The setter takes a boolean. Given anything else, such as a press event, it flips the value. */
export function useBoolean(initialValue = false) {
  const [value, setValue] = useState(initialValue);
  const set = useCallback(
    (next?: unknown) => setValue((current) => (typeof next === "boolean" ? next : !current)),
    [],
  );
  return [value, set] as const;
}
