import type { Page } from "@playwright/test";

/** The phone on which presses are timed. In New York, the app doesn't ask about cookies first. */
export const PHONE = {
  viewport: { width: 390, height: 844 },
  locale: "en-US",
  timezoneId: "America/New_York",
};

/**
 * Presses a button, and returns after how many milliseconds the expected text or element is on the
 * screen. `press` is the button's label, the beginning of its label, or its test id.
 */
export function timePress(page: Page, press: string, shows: string | { selector: string }) {
  const { text, selector } =
    typeof shows === "string" ? { text: shows, selector: "body" } : { text: "", ...shows };
  return page.evaluate(
    async ([name, text, selector]) => {
      // Screens below this one still have their buttons in the page. Skip those.
      const buttons = [
        ...document.querySelectorAll<HTMLElement>("[role=button],[role=radio]"),
      ].filter((each) => each.checkVisibility({ visibilityProperty: true }));
      const button =
        buttons.find((each) => each.textContent === name || each.ariaLabel === name) ??
        buttons.find((each) => each.textContent?.startsWith(name)) ??
        buttons.find((each) => each.dataset.testid === name);
      if (!button) throw new Error(`Nothing to press: ${name}`);
      const pressed = performance.now();
      button.click();
      do {
        await new Promise(requestAnimationFrame);
        if (performance.now() - pressed > 10_000)
          throw new Error(`"${name}" didn't show "${text || selector}"`);
      } while (!document.querySelector(selector)?.textContent?.includes(text));
      // A message sent from a frame's callback arrives only after that frame has been painted.
      await new Promise((painted) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = painted;
        port2.postMessage(undefined);
      });
      return performance.now() - pressed;
    },
    [press, text, selector] as const,
  );
}
