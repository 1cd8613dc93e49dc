import { useEffect, useState } from "react";

type AsyncState<Data> =
  | { status: "idle" | "loading"; data: null; error: null }
  | { status: "success"; data: Data; error: null }
  | { status: "error"; data: null; error: unknown };

/** Runs the function when the component appears, and again whenever another one is given. */
export function useAsync<Data>(run: () => Promise<Data>): AsyncState<Data> {
  const [state, setState] = useState<AsyncState<Data>>({ status: "idle", data: null, error: null });
  useEffect(() => {
    // Otherwise an earlier run that ends late would replace the newer one's result.
    let isCurrent = true;
    const set = (next: AsyncState<Data>) => isCurrent && setState(next);
    set({ status: "loading", data: null, error: null });
    run().then(
      (data) => set({ status: "success", data, error: null }),
      (error: unknown) => set({ status: "error", data: null, error }),
    );
    return () => {
      isCurrent = false;
    };
  }, [run]);
  return state;
}
