import type { BookArguments } from "./placeIntent";

/** Takes a card at the counter's reader, step by step. */
export async function payAtReader(args: BookArguments, secret: string | null | undefined) {
  const { retrievePaymentIntent, collectPaymentMethod, confirmPaymentIntent } = args;
  if (!retrievePaymentIntent || !collectPaymentMethod || !confirmPaymentIntent || !secret) {
    throw new Error("Missing stripe terminal payment methods");
  }
  const succeeded = ({ paymentIntent, error }: { paymentIntent?: unknown; error?: unknown }) => {
    if (error) throw error;
    return paymentIntent;
  };
  const retrieved = succeeded(await retrievePaymentIntent(secret));
  const collected = succeeded(await collectPaymentMethod({ paymentIntent: retrieved }));
  succeeded(await confirmPaymentIntent(collected));
}
