import type { Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";
import { button } from "./button";

export const DEMO_EMAIL = "demo@tarvik.example";

/** Enters the code that was just sent to this address. */
export async function enterCode(page: Page, sandbox: Sandbox, email = DEMO_EMAIL) {
  const field = page.getByLabel("Enter the confirmation code");
  await field.waitFor();
  const mail = (await sandbox.outbox()).find(({ to, code }) => to === email && code);
  await field.fill(mail?.code ?? "");
}

/** Signs in where the app asks for an address. */
export async function enterEmailAndCode(page: Page, sandbox: Sandbox, email = DEMO_EMAIL) {
  await page.getByLabel("E-mail").fill(email);
  await page.keyboard.press("Enter");
  await enterCode(page, sandbox, email);
}

export async function signIn(page: Page, sandbox: Sandbox, email = DEMO_EMAIL) {
  await page.goto("/en/s/login");
  await enterEmailAndCode(page, sandbox, email);
  await button(page, "Sign out").waitFor();
}
