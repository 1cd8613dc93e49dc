import { expect, type Page } from "@playwright/test";

import { button } from "./button";
import { chooseStay, complete } from "./kioskTablet";

const goHome = async (page: Page) => {
  await button(page, "Home").click();
  await button(page, "Cancel booking").click();
};
const payByCard = async (page: Page, email: string) => {
  await complete(page, email);
  await button(page, "Hold a card to it").click();
  await button(page, "Back to home").click();
};

/** What guests do at a tablet. Each visit begins and ends at the start screen. */
const kinds: ((page: Page, email: string) => Promise<void>)[] = [
  async (page, email) => {
    await chooseStay(page);
    await payByCard(page, email);
  },
  async (page) => {
    await button(page, "Start booking").click();
    await button(page, "Back").click();
    await button(page, "Cancel booking").click();
  },
  async (page, email) => {
    await chooseStay(page);
    await complete(page, email);
    await page.getByText("Tap your card or phone").waitFor();
    await button(page, "Back").click();
    await goHome(page);
  },
  async (page, email) => {
    await chooseStay(page);
    await page.getByRole("radio", { name: "Cash" }).click();
    await complete(page, email);
    await button(page, "Back to home").click();
  },
  async (page) => {
    await button(page, "Language settings").click();
    await page.getByRole("radio", { name: "Polski" }).click();
    await button(page, "Zacznij rezerwację").click();
    await button(page, "Start").click();
    await button(page, "Anuluj rezerwację").click();
  },
  async (page, email) => {
    await chooseStay(page);
    await complete(page, email);
    await button(page, "Hold a card that is refused").click();
    await button(page, "Back to booking").click();
    await goHome(page);
  },
  async (page, email) => {
    await chooseStay(page);
    await page.getByRole("link", { name: "Privacy Policy" }).click();
    await page.frameLocator("iframe").getByRole("heading").waitFor();
    await page.keyboard.press("Escape");
    await button(page, "Continue").click();
    for (const [name, text] of [
      ["Tell us your name", "Ann Lee"],
      ["Enter your email", email],
    ] as const) {
      const field = page.getByPlaceholder(name);
      expect(await field.inputValue()).toBe("");
      // With suggestions, the keyboard would show what earlier guests have typed.
      await expect(field).toHaveAttribute("autocorrect", "off");
      await field.fill(text);
    }
    await goHome(page);
  },
  async (page, email) => {
    await chooseStay(page, "hotel");
    await complete(page, email);
    await button(page, "Back to home").click();
  },
];

/** Reads everything in which a guest could leave a trace. */
export async function readTablet(page: Page) {
  await button(page, "Start booking").waitFor();
  return page.evaluate(() => ({
    text: document.body.innerText,
    storage: JSON.stringify({ ...localStorage, ...sessionStorage }),
    historyLength: history.length,
  }));
}

/** Plays one guest after the other without a reload, and calls `onGone` after each. */
export async function playGuests(
  page: Page,
  count: number,
  onGone: (tablet: Awaited<ReturnType<typeof readTablet>>, guest: number) => unknown,
) {
  await onGone(await readTablet(page), 0);
  for (let guest = 1; guest <= count; guest++) {
    await kinds[(guest - 1) % kinds.length]?.(page, `guest${guest}@example.com`);
    await onGone(await readTablet(page), guest);
  }
}

export const KINDS_OF_GUESTS = kinds.length;
