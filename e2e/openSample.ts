import type { Page } from "@playwright/test";

import type { SampleName } from "../sandbox/server/sampleBookings";
import type { Sandbox } from "../sandbox/testing";

/** Opens a new booking as the guest who made it. Returns its id. */
export async function openSample(page: Page, sandbox: Sandbox, name: SampleName = "drop-off") {
  const { id, path } = await sandbox.addSample(name);
  await page.goto(path);
  return id;
}
