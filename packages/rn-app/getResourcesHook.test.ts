import { Config } from "@tarvik/config/config";
import type { AppConfig } from "@tarvik/config/types";
import { Datadog } from "@tarvik/datadog/datadog";
import { Intercom } from "@tarvik/intercom/intercom";

import { getResourcesHook } from "./getResourcesHook";

const read = (hook: ReturnType<typeof getResourcesHook>) => hook.getState();

test("a service counts as loaded once it is, and can be loaded again after a failure", async () => {
  const init = jest.spyOn(Datadog, "init").mockImplementationOnce(() => {
    throw new Error("offline");
  });
  const useResources = getResourcesHook(Config);
  const { loadResource } = read(useResources);
  await expect(loadResource("datadog")).rejects.toThrow("offline");
  expect(read(useResources).resourcesLoaded).toEqual({ datadog: false, intercom: false });

  const other = { ...Config, datadog: { ...Config.datadog, sampleRate: 7 } } as AppConfig;
  await Promise.all([loadResource("datadog", other), loadResource("datadog")]);
  expect(init.mock.calls).toEqual([[Config.datadog], [other.datadog]]);
  expect(read(useResources).resourcesLoaded).toEqual({ datadog: true, intercom: false });
});

test("the messenger is signed out when it is unloaded", async () => {
  const logout = jest.spyOn(Intercom, "logout").mockResolvedValue(true);
  const useResources = getResourcesHook(Config);
  await read(useResources).loadResource("intercom");
  expect(read(useResources).resourcesLoaded.intercom).toBe(true);
  await read(useResources).unloadResource("intercom");
  expect(logout).toHaveBeenCalledTimes(1);
  expect(read(useResources).resourcesLoaded.intercom).toBe(false);
});
