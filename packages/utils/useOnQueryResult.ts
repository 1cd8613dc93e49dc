import { useEffect, useRef } from "react";

export function useOnQueryResult<Data>(
  data: Data | null | undefined,
  callback: (data: Data) => void,
) {
  const latestCallback = useRef(callback);
  useEffect(() => {
    latestCallback.current = callback;
  });
  useEffect(() => {
    if (data !== null && data !== undefined) latestCallback.current(data);
  }, [data]);
}
