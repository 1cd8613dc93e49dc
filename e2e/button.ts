import type { Page } from "@playwright/test";

/** The button with exactly this name. To name only a part of it, pass a regular expression. */
export const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
