import type { Page } from "@playwright/test";

/**
 * Makes all text larger, as people can in their phone's browser: twice as large, if you give no
 * `percent`. Needs `isMobile`, as other browsers don't adjust the text size.
 */
export const growText = (page: Page, percent = 200) =>
  page.addInitScript(
    (size) =>
      addEventListener("DOMContentLoaded", () => {
        const style = document.createElement("style");
        style.textContent = `* { text-size-adjust: ${size}% !important }`;
        document.documentElement.append(style);
      }),
    percent,
  );
