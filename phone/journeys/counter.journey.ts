import { expect, signIn, test } from "../fixtures";
import type { createPhone } from "../phone";

type Phone = ReturnType<typeof createPhone>;

test("the screen is bright while the code shows, and the page follows the bags", async ({
  phone,
  sandbox,
}) => {
  const { id, nonce } = await sandbox.addSample("drop-off");
  phone.open(`https://tarvik.example/s/confirmation/${id}?reservationNonce=${nonce}`);
  await phone.press(/^Show QR code$/i);
  await phone.sees(/^PIN: \d{4}$/);
  await expect.poll(() => phone.calls("ExpoBrightness", "setBrightnessAsync")).toEqual([[1]]);

  // The store takes the bags just while the connection is broken.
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

/** Cuts off the network from the next start of the app on. */
const cutLine = (phone: Phone) =>
  phone.answer("Networking", {
    sendRequest: async (_method: string, _url: string, id: number) =>
      phone.emit("didCompleteNetworkResponse", [id, "Unable to resolve host", false]),
  });

test("in a cellar, after the system has ended the app, code, way and doors are there", async ({
  phone,
  sandbox,
}) => {
  const shop = await sandbox.addSample("pick-up");
  const locker = await sandbox.addSample("lockers-taken");
  for (const { id, nonce } of [shop, locker]) {
    phone.open(`https://tarvik.example/s/confirmation/${id}?reservationNonce=${nonce}`);
    await phone.sees("Getting there");
    const isKept = ([text]: unknown[]) => String(text).includes(`"id":"${id}"`);
    await expect
      .poll(() => phone.calls("ExpoSecureStore", "setValueWithKeyAsync").some(isKept))
      .toBe(true);
  }
  cutLine(phone);

  phone.open("tarvik://s/reservations");
  await phone.sees(/^Last updated: /);
  expect(phone.texts().filter((text) => text === "View details")).toHaveLength(2);

  phone.open(`tarvik://s/confirmation/${shop.id}`);
  await phone.sees(/^Pick up (today|on) /);
  await phone.sees(/^(Open now|Closed)/);
  await phone.press(/^Show QR code$/i);
  await phone.sees(/^PIN: \d{4}$/);

  phone.open(`tarvik://s/confirmation/${locker.id}`);
  await phone.press("Pick up my stuff");
  await phone.press("Get pick up code");
  await phone.press("Yes, I understand.");
  await phone.press("Continue");
  await phone.press("Start timer");
  await phone.sees(/^\d{8}$/);
});

test("an account's bookings leave the phone with its session", async ({ phone, sandbox }) => {
  await signIn(phone, sandbox);
  phone.open("tarvik://s/reservations");
  await phone.sees("View details");
  const written = () =>
    phone
      .calls("ExpoSecureStore", "setValueWithKeyAsync")
      .filter(([, key]) => String(key).startsWith("KEPT"));
  await expect.poll(() => written().length).toBeGreaterThan(0);

  cutLine(phone);
  phone.open("tarvik://s/reservations");
  await phone.sees(/^Last updated: /);
  await phone.sees("View details");

  phone.open("tarvik://s/settings");
  await phone.press("Sign out");
  await expect
    .poll(() => phone.calls("ExpoSecureStore", "deleteValueWithKeyAsync").flat())
    .toContain("KEPT_BOOKINGS");
  phone.open("tarvik://s/reservations");
  await phone.sees(/^You don.t have any bookings$/);
});
