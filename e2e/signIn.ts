import type { Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";
import { expect } from "./fixtures";

export const DEMO_EMAIL = "demo@tarvik.example";

/** Signs in on the open sign-in page, with the code from the mail. */
export async function enterCode(page: Page, sandbox: Sandbox, email = DEMO_EMAIL) {
  await page.getByLabel("E-mail").fill(email);
  await page.getByRole("button", { name: "Continue", exact: true }).click();
  const code = page.getByLabel("Enter the confirmation code");
  await expect(code).toBeVisible();
  await code.fill((await sandbox.outbox())[0]?.code ?? "");
}

export async function signIn(page: Page, sandbox: Sandbox, email = DEMO_EMAIL) {
  await page.goto("/en/s/login");
  await enterCode(page, sandbox, email);
  await expect(page.getByRole("button", { name: "Sign out" })).toBeVisible();
}
