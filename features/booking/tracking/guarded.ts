import { Datadog } from "@tarvik/datadog/datadog";

/** Wraps a function that reports to analytics. If it fails, the customer can still go on. */
export const guarded =
  <Arguments extends unknown[]>(track: (...args: Arguments) => void) =>
  (...args: Arguments) => {
    try {
      track(...args);
    } catch (error) {
      void Datadog.addError(error);
    }
  };
