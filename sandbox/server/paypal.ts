import { Refusal } from "./refusal";
import type { Backend } from "./types";

/** Makes the nonce that PayPal returns when a customer agrees to pay. It can be used once. */
export function approvePaypal({ paypalNonces, random }: Backend): { nonce: string } {
  const nonce = `paypal_${random.text(20)}`;
  paypalNonces.set(nonce, "open");
  return { nonce };
}

export function checkPaypalNonce({ paypalNonces }: Backend, nonce: string | null | undefined) {
  const state = paypalNonces.get(nonce ?? "");
  if (!state) throw new Refusal("paypal_nonce_unknown");
  if (state === "used") throw new Refusal("paypal_nonce_already_used");
}

export function spendPaypalNonce(backend: Backend, nonce: string | null | undefined) {
  checkPaypalNonce(backend, nonce);
  backend.paypalNonces.set(nonce ?? "", "used");
}
