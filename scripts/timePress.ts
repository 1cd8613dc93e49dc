import type { Page } from "@playwright/test";

/** Whose presses are timed, where nobody is asked about cookies first. */
export const PHONE = {
  viewport: { width: 390, height: 844 },
  locale: "en-US",
  timezoneId: "America/New_York",
};

/**
 * Milliseconds from the press to the end of the first frame with that text, or with what that
 * selector finds. The button has this label or, if there is none, one that begins with it; or it is
 * this test id.
 */
export function timePress(page: Page, press: string, shows: string | { selector: string }) {
  const { text, selector } =
    typeof shows === "string" ? { text: shows, selector: "body" } : { text: "", ...shows };
  return page.evaluate(
    async ([name, text, selector]) => {
      // The screens below keep theirs.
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
      // Sent from a frame's callback, a message arrives when that frame has been laid out and painted.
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
