import { answerCardService } from "../answers/cardService";
import type { Device } from "../answers/device";
import { expect, test } from "../fixtures";

type Confirm = (...args: unknown[]) => Promise<unknown>;

test("if a new window has lost the answer of the bank's page, the next press finds the payment", async ({
  phone,
  sandbox,
}) => {
  const { length } = await sandbox.ledger();
  const charges = async () => (await sandbox.ledger()).length - length;
  const { confirmPayment } = answerCardService({ sandbox } as Device).StripeSdk!;
  phone.answer("StripeSdk", {
    async confirmPayment(...args: unknown[]) {
      await (confirmPayment as Confirm)(...args);
      return new Promise(() => {});
    },
  });
  const pay = async () => {
    await phone.press("Book this store");
    await phone.press(await phone.findView("GooglePayButton"));
  };
  phone.open();
  await pay();
  await expect.poll(charges).toBe(1);
  phone.rebuildWindow();
  await pay();
  await phone.sees("Booking confirmed!");
  expect(await charges()).toBe(1);
});
