import { expect, test } from "../fixtures";

test("the screen is bright while the code shows, and the page follows the bags", async ({
  phone,
  sandbox,
}) => {
  const sample = await fetch(`${sandbox.url}/samples/drop-off.json`);
  const { id, nonce } = (await sample.json()) as { id: string; nonce: string };
  phone.open(`https://tarvik.example/s/confirmation/${id}?reservationNonce=${nonce}`);
  await phone.press(/^Show QR code$/i);
  await phone.sees(/^PIN: \d{4}$/);
  await expect.poll(() => phone.calls("ExpoBrightness", "setBrightnessAsync")).toEqual([[1]]);

  // The connection is away just while the store takes the bags in.
  await expect.poll(async () => (await sandbox.control({})).listeners).toBe(1);
  await sandbox.control({ realtime: "cut", checkIn: id });
  await phone.sees("You're free to explore!");
  const restored = () => phone.calls("ExpoBrightness", "restoreSystemBrightnessAsync");
  await expect.poll(restored).toHaveLength(1);

  await phone.press("Close");
  await phone.press("Share");
  await expect
    .poll(() => phone.calls("ShareModule", "share"))
    .toMatchObject([[{ message: expect.stringContaining(id) }, "Tarvik booking"]]);
});
