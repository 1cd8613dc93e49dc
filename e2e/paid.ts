/** What a sample booking was paid with, in hundredths. */
export const paid = (paymentProvider: string, amount: number) => ({
  id: paymentProvider,
  status: "succeeded",
  amount,
  currency: "EUR",
  usdExchangeRate: 1,
  paymentProvider,
  card: null,
});
