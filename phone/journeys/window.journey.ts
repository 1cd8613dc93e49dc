import { answerCardService } from "../answers/cardService";
import type { Device } from "../answers/device";
import { expect, test } from "../fixtures";

type Confirm = (...args: unknown[]) => Promise<unknown>;

for (const isAnswered of [true, false]) {
  test(`a new window loses the bank's page, which was ${isAnswered ? "" : "not "}answered, and the next press still pays once`, async ({
    phone,
    sandbox,
  }) => {
    const { length } = await sandbox.ledger();
    const charges = async () => (await sandbox.ledger()).length - length;
    const { confirmPayment } = answerCardService({ sandbox } as Device).StripeSdk!;
    let presses = 0;
    phone.answer("StripeSdk", {
      async confirmPayment(...args: unknown[]) {
        const isLost = ++presses === 1;
        const answer =
          isLost && !isAnswered ? undefined : await (confirmPayment as Confirm)(...args);
        return isLost ? new Promise(() => {}) : answer;
      },
    });
    const pay = async () => {
      await phone.press("Book this store");
      await phone.press(await phone.findView("GooglePayButton"));
    };
    phone.open();
    await pay();
    await expect.poll(() => presses).toBe(1);
    await expect.poll(charges).toBe(isAnswered ? 1 : 0);
    phone.rebuildWindow();
    await pay();
    await phone.sees("Booking confirmed!");
    expect(await charges()).toBe(1);
  });
}
