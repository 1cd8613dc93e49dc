import { webcrypto } from "crypto";

import { switchedOn } from "./baseConfig";
import { Config, getConfig, loadConfig } from "./config";
import type { AppConfig } from "./types";
import { vercelPreviewUrl } from "./vercelPreviewUrl";

const record = (id: string) => ({ id }) as unknown as AppConfig;
const production = record("production");
const preview = record("preview");
const user = record("user");

test.each([
  ["PRODUCTION", {}, production],
  ["PREVIEW", {}, preview],
  ["PRODUCTION", { isE2ETest: true }, preview],
  ["PRODUCTION", { hostname: "app.deploy.tarvik.example" }, preview],
  ["PRODUCTION", { hostname: "tarvik.example" }, production],
  ["DEFAULT", {}, user],
  [undefined, {}, user],
  [undefined, { configs: { production, preview } }, production],
])("the environment %s with %o selects its record", (env, options, expected) => {
  const config = getConfig({
    env,
    hostname: undefined,
    isE2ETest: false,
    configs: { production, preview, user },
    ...options,
  });
  expect(config).toBe(expected);
});

test("readers follow a later choice of environment", () => {
  loadConfig("PRODUCTION");
  expect(Config).toMatchObject({ id: "PRODUCTION", datadog: { env: "prod", sampleRate: 50 } });
  loadConfig(null);
  expect(Config.apis.tarvik).toBe("http://localhost:4000");
});

test("a preview address has a short label and no slash of the branch's name", async () => {
  jest.replaceProperty(globalThis, "crypto", webcrypto as typeof globalThis.crypto);
  const url = await vercelPreviewUrl(`feat/a/${"b".repeat(60)}`, "partner");
  expect(url).toMatch(/^https:\/\/partner-git-feat-a-b{37}-[0-9a-f]{6}\.deploy\.tarvik\.example$/);
});

test.each([
  ["", { chatKey: "c", realtimeKey: "r" }, ["enable-lockers", "pusher", "sendbird"]],
  ["", {}, ["enable-lockers"]],
  ["sendbird, paypal", { chatKey: "", realtimeKey: "r" }, ["paypal"]],
  ["none", { chatKey: "c", realtimeKey: "r" }, ["none"]],
])("with the features %p and the keys %p a build offers %p", (features, keys, expected) => {
  expect(Object.keys(switchedOn({ ...keys, features })).sort()).toEqual(expected);
});
