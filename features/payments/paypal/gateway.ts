import type { RequestBillingAgreement } from "./types";

/** The gateway's own SDK needs a phone. */
export const canUseGateway = (_key: string) => false;

export const requestFromGateway: RequestBillingAgreement = async () => {
  throw new Error("PayPal needs a phone.");
};
