import { agree, closed, unreachable } from "../answers/paypal";
import { expect, test } from "../fixtures";
import type { createPhone } from "../phone";

async function choosePaypal(phone: ReturnType<typeof createPhone>) {
  phone.open();
  await phone.press("Book this store");
  await phone.press("PayPal");
  await phone.sees(/By booking with PayPal/);
}

test("a guest closes PayPal's page, loses the connection, then agrees and books", async ({
  phone,
  sandbox,
}) => {
  const { length } = await sandbox.ledger();
  const answers = [closed, unreachable];
  phone.answer("Paypal", {
    requestBillingAgreement: async () => answers.shift() ?? agree(sandbox),
  });
  await choosePaypal(phone);
  await phone.press("PayPal");
  await expect.poll(() => answers).toHaveLength(1);
  await phone.press("PayPal");
  await phone.sees(/^PayPal doesn't answer/);
  await phone.press("PayPal");
  await phone.sees("Booking confirmed!");
  const [[request] = []] = phone.calls("Paypal", "requestBillingAgreement");
  expect(request).toMatchObject({
    clientToken: "sandbox_key_merchant",
    shippingAddressRequired: false,
  });
  expect((await sandbox.ledger()).slice(length)).toHaveLength(1);
});

test("an app that ends while PayPal's page is open charges nothing", async ({ phone, sandbox }) => {
  const { length } = await sandbox.ledger();
  let visits = 0;
  phone.answer("Paypal", {
    requestBillingAgreement: () => (++visits === 1 ? new Promise(() => {}) : agree(sandbox)),
  });
  await choosePaypal(phone);
  await phone.press("PayPal");
  await expect.poll(() => visits).toBe(1);

  await choosePaypal(phone);
  expect(await sandbox.ledger()).toHaveLength(length);
  await phone.press("PayPal");
  await phone.sees("Booking confirmed!");
  expect((await sandbox.ledger()).slice(length)).toHaveLength(1);
});
