import { expect, test } from "../fixtures";

test("no empty strip stays where the keyboard was", async ({ phone }) => {
  const turn = (event: string, screenY: number, height: number) =>
    phone.emit(event, { endCoordinates: { screenX: 0, screenY, width: 412, height } });
  const room = () => phone.shown().map(({ props }) => props.paddingBottom);
  phone.open("tarvik://s/login");
  await phone.sees("E-mail");
  // Every view here is 100 units high.
  turn("keyboardDidShow", 33, 300);
  await expect.poll(room).toContain(67);
  // If the app draws behind the system's bars, Android reports the hidden keyboard's edge too high.
  turn("keyboardDidHide", 47, 0);
  await expect.poll(room).not.toContain(67);
  expect(room()).not.toContain(53);
});

test("of many maps apps each can show the way", async ({ phone, sandbox }) => {
  const { id, nonce } = await sandbox.addSample("drop-off");
  phone.open(`https://tarvik.example/s/confirmation/${id}/getting-there?reservationNonce=${nonce}`);
  await phone.press("Getting there");
  await phone.sees("Google Maps");
  await phone.sees("Here We Go");
  await phone.press("Citymapper");
  const opened = () => phone.calls("IntentAndroid", "openURL");
  await expect.poll(opened).toContainEqual([expect.stringMatching(/^citymapper:/)]);
});

test("a phone that has landed in another time zone reads its own clock again", async ({
  phone,
}) => {
  let timeZone = "America/New_York";
  phone.answer("ExpoLocalization", {
    getCalendars: () => [{ calendar: "gregory", timeZone, uses24hourClock: false }],
  });
  phone.open();
  await phone.press("Book this store");
  await phone.sees(/Local time in Paris/);
  timeZone = "Europe/Paris";
  phone.emit("appStateDidChange", { app_state: "background" });
  phone.emit("appStateDidChange", { app_state: "active" });
  await expect.poll(() => phone.texts().join()).not.toMatch(/Local time in Paris/);
});
