import { expect, test } from "./fixtures";
import { readQRCode } from "./scanCode";
import type { Page } from "@playwright/test";
test.use({ timezoneId: "America/New_York", viewport: { width: 390, height: 844 } });
test.setTimeout(400_000);
const button = (page: Page, name: string | RegExp) => page.getByRole("button", typeof name === "string" ? { name, exact: true } : { name });
let n = 0;
const out = process.env.SHOTS ?? "/tmp/rv-shots";
const shot = async (page: Page, name: string) => {
  await page.waitForTimeout(900);
  await page.screenshot({ path: `${out}/${name}.png` });
};
async function open(page: Page, sandbox: any, name: string) {
  const { link, id } = await (await fetch(`${sandbox.url}/samples/${name}.json`)).json();
  await page.goto(new URL(link).pathname + new URL(link).search);
  return id;
}
async function openDoor(locker: Page, sandbox: any, code: string) {
  await locker.goto(`${sandbox.url}/lockers`);
  await locker.getByRole("link", { name: /Lockers$/ }).first().click();
  await locker.getByLabel("Code").fill(code);
  await button(locker, "Open the door").click();
}
test("dropoff", async ({ page, context, sandbox }) => {
  await open(page, sandbox, "lockers");
  await button(page, "Store my stuff").click();
  await shot(page, "d0-doors");
  await button(page, "Get drop off code").first().click();
  for (let q = 0; q < 3; q += 1) {
    await page.getByRole("checkbox", { name: "Yes, I understand." }).click();
    if (q === 0) await shot(page, "d1-q");
    await button(page, "Continue").click();
  }
  await button(page, "Start timer").click();
  const code = await readQRCode(page, page.getByTestId("locker-code"));
  const locker = await context.newPage();
  await openDoor(locker, sandbox, code);
  await button(locker, "Close the door").click();
  await button(page, "I have stored my bags").click();
  await shot(page, "d2-pending");
  await button(page, "I have confirmed on the screen").click();
  await page.waitForTimeout(1000);
  await shot(page, "d3-pending-pressed");
  await button(locker, "Confirm").click();
  await expect(page.getByText("Drop-off successful")).toBeVisible();
  await shot(page, "d4-success");
  await page.getByRole("dialog").getByRole("button").last().click();
  await shot(page, "d5-after");
});
test("pickup", async ({ page, context, sandbox }) => {
  await open(page, sandbox, "lockers-taken");
  await expect(button(page, "Pick up my stuff")).toBeVisible();
  await shot(page, "p0-page");
  await button(page, "Pick up my stuff").click();
  await shot(page, "p1-doors");
  const locker = await context.newPage();
  for (const door of [1, 2]) {
    if (!(await button(page, "Get pick up code").first().isVisible())) await button(page, "Pick up my stuff").click();
    await button(page, "Get pick up code").first().click();
    await shot(page, `p2-${door}-q`);
    await page.getByRole("checkbox", { name: "Yes, I understand." }).click();
    await button(page, "Continue").click();
    await shot(page, `p3-${door}-timer`);
    await button(page, "Start timer").click();
    await shot(page, `p4-${door}-code`);
    const code = await readQRCode(page, page.getByTestId("locker-code"));
    await openDoor(locker, sandbox, code);
    if (door === 1) {
      await button(page, "I have picked up my bags").click();
      await page.waitForTimeout(6500);
      await shot(page, `p5-${door}-unconfirmed`);
    }
    await shot(locker, `p5-${door}-locker`);
    await button(locker, "Close the door").click();
    if (await button(locker, "Confirm").isVisible()) await button(locker, "Confirm").click();
    await expect(page.getByText("Pick-up successful")).toBeVisible({ timeout: 20_000 });
    await shot(page, `p6-${door}-success`);
    await page.getByRole("dialog").getByRole("button", { name: /^(Close|Your Lockers)$/ }).last().click();
    await shot(page, `p7-${door}-after`);
  }
  await page.waitForTimeout(3000);
  await shot(page, "p8-end");
  const five = page.getByRole("radio", { name: "5 / 5" });
  if (!(await five.isVisible())) return;
  await five.click();
  await shot(page, "r1-five");
  await page.getByRole("dialog").getByRole("button").nth(2).click().catch(() => {});
  await shot(page, "r2-reason");
  await button(page, "Continue").click({ timeout: 5000 }).catch(() => {});
  await shot(page, "r3-words");
  await button(page, /^(Submit|Skip)$/).first().click({ timeout: 5000 }).catch(() => {});
  await shot(page, "r4-done");
  await button(page, "Done").click({ timeout: 5000 }).catch(() => {});
  await shot(page, "r5-page");
  await page.mouse.wheel(0, 2000);
  await shot(page, "r6-page");
});
test("sizes and edit", async ({ page, sandbox }) => {
  await page.goto("/en/s/location/london-005/lockers");
  await button(page, "Size S +").click();
  await shot(page, "s1-sizes");
  await button(page, "Book this locker").click();
  await expect(page.getByText("Number of locker doors: 1")).toBeVisible();
  await page.waitForTimeout(3000);
  await shot(page, "s2-checkout");
  await page.screenshot({ path: `${out}/s2-checkout.png`, fullPage: true });
  await open(page, sandbox, "drop-off");
  await expect(button(page, "Show QR code").or(page.getByText("Getting there")).first()).toBeVisible();
  await shot(page, "e0-page");
  await button(page, /^(Edit|Change)/).first().click({ timeout: 8000 }).catch(() => {});
  await page.waitForTimeout(1500);
  await shot(page, "e1-edit");
});
test("review mail", async ({ page, sandbox }) => {
  await open(page, sandbox, "to-review");
  await page.waitForTimeout(4000);
  await shot(page, "m0");
  await page.getByRole("radio", { name: "2 / 5" }).first().click();
  await shot(page, "m1");
  await page.getByRole("dialog").getByRole("button").nth(2).click().catch(() => {});
  await button(page, "Continue").click({ timeout: 5000 }).catch(() => {});
  await shot(page, "m2");
  await button(page, /^(Submit|Skip)$/).first().click({ timeout: 5000 }).catch(() => {});
  await shot(page, "m3");
});
