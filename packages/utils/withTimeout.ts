interface Options<Args extends unknown[], Result> {
  asyncFn: (...args: Args) => Promise<Result>;
  ms: number;
  label?: string;
  onTimeout?: () => void;
  timeoutError?: new (message: string) => Error;
}

/** Stops waiting after `ms` milliseconds. The wrapped work itself goes on. */
export function withTimeout<Args extends unknown[], Result>({
  asyncFn,
  ms,
  label = "async function",
  onTimeout,
  timeoutError: TimeoutError = Error,
}: Options<Args, Result>) {
  return async (...args: Args): Promise<Result> => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(() => {
        onTimeout?.();
        reject(new TimeoutError(`[withTimeout - ${label}] Timed out in ${ms}ms.`));
      }, ms);
    });
    try {
      return await Promise.race([asyncFn(...args), timeout]);
    } finally {
      clearTimeout(timer);
    }
  };
}
