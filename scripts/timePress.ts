import type { Page } from "@playwright/test";

/**
 * Milliseconds from the press to the end of the first frame with that text. The button has this
 * label or, if there is none, one that begins with it.
 */
export function timePress(page: Page, press: string, shows: string) {
  return page.evaluate(
    async ([name, text]) => {
      const buttons = [...document.querySelectorAll<HTMLElement>("[role=button]")];
      const button =
        buttons.find((each) => each.textContent === name) ??
        buttons.find((each) => each.textContent?.startsWith(name));
      if (!button) throw new Error(`Nothing to press: ${name}`);
      const pressed = performance.now();
      button.click();
      while (!document.body.textContent?.includes(text)) {
        await new Promise(requestAnimationFrame);
        if (performance.now() - pressed > 10_000)
          throw new Error(`"${name}" didn't show "${text}"`);
      }
      await new Promise((painted) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = painted;
        requestAnimationFrame(() => port2.postMessage(undefined));
      });
      return performance.now() - pressed;
    },
    [press, shows] as const,
  );
}
