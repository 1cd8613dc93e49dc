/** An entry for a sample booking's `payments`. The amount is in hundredths. */
export const paid = (paymentProvider: string, amount: number) => ({
  id: paymentProvider,
  status: "succeeded",
  amount,
  currency: "EUR",
  usdExchangeRate: 1,
  paymentProvider,
  card: null,
});
