import { expect, test as base } from "@playwright/test";
import { join } from "node:path";

import { type Sandbox, startSandbox } from "../sandbox/testing";
import { readBundle } from "./bundle";
import { readNativeCode } from "./engine/nativeCode";
import { createPhone } from "./phone";

interface Equipment {
  script: ReturnType<typeof readBundle>;
  code: ReturnType<typeof readNativeCode>;
  sandbox: Sandbox;
}

export const test = base.extend<
  { phone: ReturnType<typeof createPhone>; sandbox: Sandbox },
  { equipment: Equipment }
>({
  equipment: [
    async ({}, use) => {
      const sandbox = await startSandbox();
      const code = readNativeCode(join(__dirname, ".."));
      await use({ script: readBundle(), code, sandbox });
      await sandbox.stop();
    },
    { scope: "worker" },
  ],
  sandbox: async ({ equipment }, use) => {
    await equipment.sandbox.control({ reset: true });
    await use(equipment.sandbox);
  },
  phone: async ({ equipment, sandbox }, use) => {
    const phone = createPhone({ ...equipment, sandbox });
    await use(phone);
    phone.close();
    expect(phone.faults()).toEqual([]);
  },
});

export { expect };
