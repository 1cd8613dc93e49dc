import { button } from "./button";
import { expect, test } from "./fixtures";
import { enterEmailAndCode } from "./signIn";

test("a gift code becomes credits, though its reply is lost, and pays a booking", async ({
  page,
  sandbox,
}) => {
  await page.goto("/en/s/settings/credits");
  await enterEmailAndCode(page, sandbox);

  await test.step("an old card goes, once another way to pay is the usual one", async () => {
    const card = page.getByRole("radio", { name: "***4242" });
    await expect(card).toBeVisible();
    await page.getByRole("radio", { name: "PayPal" }).click();
    await sandbox.control({ mishap: { operation: "RemovePaymentMethod", action: "lose" } });
    await button(page, "Remove payment method: ***4242").click();
    await button(page, "Remove payment method").click();
    await expect(card).toBeHidden();
  });

  await test.step("the code is redeemed", async () => {
    await expect(page.getByText("€15.00")).toBeVisible();
    await button(page, "Redeem Coupon Code").click();
    const field = page.getByLabel("Type your coupon");
    await field.fill("tarvik10");
    await button(page, "Redeem Coupon").click();
    await expect(page.getByText("This coupon must be used directly at check-out")).toBeVisible();
    await sandbox.control({ mishap: { operation: "RedeemCoupon", action: "lose" } });
    await field.fill("credit20");
    await button(page, "Redeem Coupon").click();
    await expect(page.getByText("Coupon code redeemed")).toBeVisible();
    await expect(page.getByText("€35.00")).toBeVisible();
  });

  await test.step("and spent", async () => {
    const before = (await sandbox.ledger()).length;
    await page.goto("/en/s/location/paris-002/book");
    await page.getByRole("switch").click();
    await button(page, "Confirm Booking").click();
    await expect(page.getByRole("heading", { name: "Booking confirmed!" })).toBeVisible();
    expect((await sandbox.ledger()).slice(before).filter(({ kind }) => kind === "charge")).toEqual(
      [],
    );
  });
});
