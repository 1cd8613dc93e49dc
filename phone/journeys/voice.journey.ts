import { expect, test } from "../fixtures";

test("a declined card is told, and each step at a locker is read", async ({ phone, sandbox }) => {
  const said = () => phone.calls("AccessibilityInfo", "announceForAccessibility").flat();
  const read = () => phone.calls("RCTText", "sendAccessibilityEvent").map(([, text]) => text);

  await sandbox.control({ declineNextCard: "insufficient_funds" });
  phone.open();
  await phone.press("Book this store");
  await expect.poll(read).toEqual(["Your booking"]);
  await phone.press("Credit card");
  phone.send(await phone.findView("CardField"), "topCardChange", { card: { complete: true } });
  await phone.type("Email", "gina@tarvik.example");
  await phone.type("Name on card", "Gina Guest");
  await phone.press(/^Pay €/);
  await expect.poll(said).toEqual([expect.stringContaining("Nothing was charged")]);
  phone.send(await phone.findView("CardField"), "topCardChange", { card: { complete: true } });
  await phone.press(/^Pay €/);
  await expect.poll(read).toEqual(["Your booking", "Booking confirmed!"]);

  const { id, nonce } = await sandbox.addSample("lockers");
  phone.open(`https://tarvik.example/s/confirmation/${id}?reservationNonce=${nonce}`);
  const page = "Victoria Station Lockers";
  await expect.poll(read).toEqual([page]);
  await phone.press("Store my stuff");
  await phone.press("Get drop off code");
  const steps = ["Don't overload the locker", "Close the locker within 2 minutes"];
  for (const [index] of steps.entries()) {
    await expect.poll(read).toEqual([page, ...steps.slice(0, index + 1)]);
    await phone.press("Yes, I understand.");
    await phone.press("Continue");
  }
});
