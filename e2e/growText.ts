import type { Page } from "@playwright/test";

/**
 * Makes all text twice as large, as people can in their phone's browser. Needs `isMobile`: other
 * browsers don't adjust the text size.
 */
export const growText = (page: Page) =>
  page.addInitScript(() =>
    addEventListener("DOMContentLoaded", () => {
      const style = document.createElement("style");
      style.textContent = "* { text-size-adjust: 200% !important }";
      document.documentElement.append(style);
    }),
  );
