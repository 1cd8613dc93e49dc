import type { Page, Route } from "@playwright/test";

import { nop } from "../packages/utils/nop";
import type { Sandbox } from "../sandbox/testing";

/** Plays a back end whose replies web pages may read, but not their `Date` header. */
export async function hideTime(page: Page, sandbox: Sandbox) {
  const headers = { "access-control-allow-origin": "*", "access-control-allow-headers": "*" };
  const answer = async (route: Route) => {
    const response = await route.fetch();
    await route.fulfill({ status: response.status(), headers, body: await response.body() });
  };
  // A journey may end while an answer is still on its way.
  await page.route(`${sandbox.url}/?*`, (route) => answer(route).catch(nop));
}
