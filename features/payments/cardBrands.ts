/**
 * The brands as the back end spells them, and the payment methods that have a picture of their own.
 */
export const CardBrands = {
  mastercard: "mastercard",
  visa: "visa",
  maestro: "maestro",
  discover: "discover",
  "diners-club": "diners-club",
  "american-express": "american-express",
  unionpay: "unionpay",
  jcb: "jcb",
  cirrus: "cirrus",
  cartes_bancaires: "cartes_bancaires",
  paypal: "paypal",
  applePay: "applePay",
  googlePay: "googlePay",
  directPayment: "directPayment",
  unknown: "unknown",
} as const;

export type CardBrand = keyof typeof CardBrands;
