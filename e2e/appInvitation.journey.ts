import { expect, test } from "./fixtures";

test("after a booking, a browser offers once to send the app's link to a phone", async ({
  page,
  sandbox,
}) => {
  await page.addInitScript(() => {
    const flagOverrides = { feature_confirmation_app_download_modal: true };
    localStorage.setItem("flag-overrides", JSON.stringify({ flagOverrides }));
  });
  const { path } = await sandbox.addSample("drop-off");
  await page.goto(`${path}&from=booking`);

  const invitation = page.getByText("Have your booking at hand in the Tarvik app");
  await expect(invitation).toBeVisible({ timeout: 30_000 });
  await expect(page.getByLabel(/^4(\.\d)? \/ 5$/)).toBeVisible();
  const send = page.getByRole("button", { name: "Text me the link" });
  await send.click();
  await expect(page.getByText("Required")).toBeVisible();

  const sent = async () => (await sandbox.outbox()).filter(({ kind }) => kind === "app-link");
  await page.getByLabel("Phone number").fill("2025550177");
  const operation = "RequestAPPBySMS";
  await sandbox.control({ mishap: { operation, action: "status", status: 503 } });
  await send.click();
  await expect(page.getByText("The link couldn't be sent.")).toBeVisible();
  expect(await sent()).toHaveLength(0);

  await sandbox.control({ mishap: { operation, action: "delay", ms: 1000 } });
  await send.dblclick();
  await expect(page.getByText("The link is on its way to your phone")).toBeVisible();
  await expect(invitation).toBeHidden();
  expect((await sent()).map(({ to }) => to)).toEqual(["+12025550177"]);

  // After another booking, the page opens in the same way. It must not invite a second time.
  await page.goto(`${path}&from=booking`);
  await expect(page.getByText("Booking details", { exact: true })).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(invitation).toBeHidden();
});
