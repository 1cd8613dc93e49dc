import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";

export type SupportedPaymentMethods = Record<string, boolean>;

const PAUSE_MS = 500;

let reported: SupportedPaymentMethods = {};
let timer: ReturnType<typeof setTimeout> | undefined;

export function isSameSupport(one: SupportedPaymentMethods, other: SupportedPaymentMethods) {
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every((key) => one[key] === other[key]);
}

/** Each screen with payments detects them again. Report only changes. */
export function trackSupportedPayments(supported: SupportedPaymentMethods) {
  if (isSameSupport(supported, reported)) return;
  reported = supported;
  clearTimeout(timer);
  timer = setTimeout(
    () => Analytics.track(OrderEvents.SupportedPaymentsDetected, { ...supported }),
    PAUSE_MS,
  );
}
