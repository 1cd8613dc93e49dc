import type { Page } from "@playwright/test";

import { button } from "./button";
import { enterCard, payButton, readAmount } from "./checkoutPage";
import { expect, test } from "./fixtures";

const LOCKERS = "london-005";
/** Each sample booking takes this many of the small doors there. */
const DOORS_OF_SAMPLE = 2;

const size = (page: Page, name: string) => page.getByTestId(`locker-LOCKER_${name}`);

test("doors that somebody else takes meanwhile are chosen anew, and booked", async ({
  page,
  sandbox,
}) => {
  await page.goto(`/en/s/location/${LOCKERS}`);
  await button(page, "See locker options").click();
  const free = parseInt((await size(page, "SMALL").getByText("available").textContent())!, 10);
  await button(page, "Size S +").click();
  await button(page, "Size S +").click();
  await button(page, "Book this locker").click();
  await expect(page.getByText("Number of locker doors: 2")).toBeVisible();

  await test.step("the press finds them gone, and takes nothing", async () => {
    await page.getByRole("radio", { name: "Credit card" }).click();
    await page.getByLabel("Email").fill("ann@example.com");
    await enterCard(page, "4242 4242 4242 4242");
    for (let taken = 0; taken < free; taken += DOORS_OF_SAMPLE) {
      await sandbox.addSample("lockers");
    }
    const before = (await sandbox.ledger()).length;
    await payButton(page).click();
    await expect(page.getByRole("alert").first()).toBeVisible();
    expect(await sandbox.ledger()).toHaveLength(before);
  });

  await test.step("the way back leads to what is free now", async () => {
    await button(page, "Back").click();
    await expect(page.getByText("Some sizes are currently unavailable")).toBeVisible();
    await expect(size(page, "SMALL")).toBeHidden();
    await expect(button(page, "Book this locker")).toBeDisabled();
    await button(page, "Size L +").click();
    await button(page, "Book this locker").click();
    await expect(page.getByText("Number of locker doors: 1")).toBeVisible();
    const pay = payButton(page);
    await expect(pay).toBeEnabled();
    const amount = readAmount((await pay.textContent())!);
    await pay.click();
    await expect(page.getByRole("heading", { name: "Booking confirmed!" })).toBeVisible();
    expect((await sandbox.ledger()).at(-1)).toMatchObject({ kind: "charge", amount });
  });
});

test("leaving the doors, the search looks for room for bags again", async ({ page }) => {
  await page.goto("/en/s?query=London");
  await page.goto(`/en/s/location/${LOCKERS}/lockers?largeLockers=500`);
  // A link can't ask for more doors than there are.
  await expect(size(page, "LARGE").getByTestId("number-selector-value")).toHaveText("5");
  await button(page, "Back").click();
  await expect(page).not.toHaveURL(/lockers|Lockers/);
  await expect(page.getByText("2 bags").first()).toBeVisible();
});
