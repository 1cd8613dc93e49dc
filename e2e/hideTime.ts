import type { Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";

/** Plays a back end whose replies web pages may read, but not their `Date` header. */
export async function hideTime(page: Page, sandbox: Sandbox) {
  const headers = { "access-control-allow-origin": "*", "access-control-allow-headers": "*" };
  await page.route(`${sandbox.url}/?*`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ status: response.status(), headers, body: await response.body() });
  });
}
