import { Datadog } from "@tarvik/datadog/datadog";

/** Trackers only look on: a record that one of them can't read must not stop the customer. */
export const guarded =
  <Arguments extends unknown[]>(track: (...args: Arguments) => void) =>
  (...args: Arguments) => {
    try {
      track(...args);
    } catch (error) {
      void Datadog.addError(error);
    }
  };
