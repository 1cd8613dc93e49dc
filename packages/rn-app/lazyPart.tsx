import { type ComponentType, type ReactNode, useEffect, useState } from "react";

import { sleep } from "@tarvik/utils/sleep";

import { LoadFailed } from "./LoadFailed";
import { prepareRestart } from "./restart";

const PAUSES_MS = [500, 2000];

async function patiently<Value>(load: () => Promise<Value>): Promise<Value> {
  for (const pause of PAUSES_MS) {
    try {
      return await load();
    } catch {
      await sleep(pause);
    }
  }
  return load();
}

/**
 * A part whose code comes when it is first shown. Lost on a bad network it is asked for again, at
 * last by the customer: React's own `lazy` keeps the failure, and the screen crashes.
 */
export function lazyPart<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  loading: ReactNode = null,
  /** For mere decoration, which nobody would ask for again. */
  failed?: ReactNode,
) {
  let Loaded: ComponentType<Props> | undefined;

  /** Fetches the code ahead of the part's first showing, which then needs no `loading`. */
  function preload() {
    // Lost, it is asked for again when the part is shown.
    load().then(
      (loaded) => (Loaded = loaded),
      () => {},
    );
  }

  function LazyPart(props: Props) {
    const [Part, setPart] = useState(() => Loaded);
    const [failure, setFailure] = useState<{ error: unknown }>();
    const [hasAskedAgain, setHasAskedAgain] = useState(false);
    const isAwaited = !Part && !failure;

    useEffect(() => {
      if (!isAwaited) return;
      let isCurrent = true;
      patiently(load).then(
        (loaded) => {
          Loaded = loaded;
          if (isCurrent) setPart(() => loaded);
        },
        (error: unknown) => isCurrent && setFailure({ error }),
      );
      return () => {
        isCurrent = false;
      };
    }, [isAwaited]);

    if (Part) return <Part {...props} />;
    if (!failure) return loading;
    if (failed !== undefined) return failed;
    const retry = () => {
      // A newer release may have taken the file away: then only the page's own reload helps.
      if (hasAskedAgain && prepareRestart(failure.error)()) return;
      setHasAskedAgain(true);
      setFailure(undefined);
    };
    return <LoadFailed onRetry={retry} />;
  }
  return Object.assign(LazyPart, { preload });
}
