import { expect, test } from "../fixtures";

test("a guest books with Google Pay", async ({ phone }) => {
  phone.open();
  await phone.press("Book this store");
  await phone.press(await phone.findView("GooglePayButton"));
  await phone.sees("Booking confirmed!");
  const [[request] = []] = phone.calls("StripeSdk", "createPlatformPayPaymentMethod");
  expect(request).toMatchObject({ googlePay: { currencyCode: "EUR" } });
});

test("a guest books with a card", async ({ phone, sandbox }) => {
  phone.open();
  await phone.press("Book this store");
  await phone.press("Credit card");
  phone.send(await phone.findView("CardField"), "topCardChange", { card: { complete: true } });
  await phone.type("Email", "gina@tarvik.example");
  await phone.type("Name on card", "Gina Guest");
  await phone.press(/^Pay €/);
  await phone.sees("Booking confirmed!");
  const payments = await sandbox.ledger();
  expect(payments.at(-1)).toMatchObject({ kind: "charge", method: "card", currency: "EUR" });
});

test("the phone's Back leads from a new booking to all bookings, not to the checkout", async ({
  phone,
}) => {
  const goBack = () => phone.emit("hardwareBackPress", null);
  phone.open();
  await phone.press("Book this store");
  await phone.press(await phone.findView("GooglePayButton"));
  await phone.sees("Booking confirmed!");
  goBack();
  await phone.press(/View details/);
  await phone.sees("Getting there");
  goBack();
  await phone.sees("View details");
});
