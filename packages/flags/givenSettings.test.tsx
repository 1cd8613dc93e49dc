import { disposeAllClients } from "@configcat/sdk";
import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { render, renderHook, screen, waitFor } from "@testing-library/react-native";
import { Analytics } from "@tarvik/analytics/analytics";
import { EnvVars } from "@tarvik/config/envVars";
import { setE2EFeatureFlags } from "@tarvik/config/isNativeE2E";
import type { PropsWithChildren } from "react";
import { Text } from "react-native";

import { ConfigCatProvider } from "./ConfigCatProvider";
import { FeatureFlagServerClient } from "./featureFlagServerClient";
import { featureFlagsLoader } from "./featureFlagsLoader";
import { getStaticConfigCatFromJSON } from "./getStaticConfigCatFromJSON";
import { withFeatureFlags } from "./MockConfigCatProvider";
import { OverrideBehaviour } from "./overrideBehaviour";
import { parseConfigString } from "./parseConfigString";
import { useConfigValue } from "./useConfigValue";
import { useVariant } from "./useVariant";
import { setE2EVariantOverrides, setVariantOverrides } from "./useVariantOverrides";

jest.mock("./configCat", () => ({
  createConfigCat: async () => ({
    getValue: async (setting: string) => (setting === "config_given" ? "theirs" : "remote"),
  }),
}));

afterAll(disposeAllClients);
beforeEach(() => {
  jest.spyOn(Analytics, "track").mockImplementation();
});

test.each([
  [OverrideBehaviour.LocalOnly, "ours", "default"],
  [OverrideBehaviour.LocalOverRemote, "ours", "remote"],
  [OverrideBehaviour.RemoteOverLocal, "theirs", "remote"],
])("behaviour %d decides which settings count", async (behaviour, ...expected) => {
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={client}>
      <ConfigCatProvider
        config={{ key: "key", flagOverrides: { config_given: "ours" } }}
        overrideBehaviour={behaviour}
      >
        {children}
      </ConfigCatProvider>
    </QueryClientProvider>
  );
  const useRead = (setting: string) => useConfigValue({ setting, defaultValue: "default" });
  const { result } = renderHook(() => [useRead("config_given"), useRead("config_other")], {
    wrapper,
  });
  await waitFor(() => expect(result.current.every(([, isLoaded]) => isLoaded)).toBe(true));
  expect(result.current.map(([value]) => value)).toEqual(expected);
});

test("each example of a catalogue gets the settings and variants that it names", async () => {
  const Story = () => (
    <Text>{useConfigValue({ setting: "config_a", defaultValue: "default" })[0]}</Text>
  );
  const show = (id: string, value?: string) =>
    withFeatureFlags(Story, { id, parameters: { featureFlags: value ? { config_a: value } : {} } });
  render(<>{[show("1", "one"), show("2", "two"), show("3")]}</>);
  expect(await screen.findByText("one")).toBeVisible();
  expect(await screen.findByText("two")).toBeVisible();
  expect(screen.getByText("default")).toBeVisible();

  await featureFlagsLoader({ parameters: { featureFlags: { chat: "on" } } });
  const { result } = renderHook(() => [useVariant("chat", "off"), useVariant("paypal", "off")]);
  expect(result.current.map(({ value }) => value)).toEqual(["on", "off"]);

  const clients = [1, 2].map((a) => getStaticConfigCatFromJSON(`${a}`, { a }));
  expect(await Promise.all(clients.map((client) => client.getValueAsync("a", 0)))).toEqual([1, 2]);
});

test.each([
  [undefined, undefined, "off"],
  ["1", { config_a: 1 }, "on"],
])("with IS_E2E_TEST=%s, a test's settings are %j and its variant %s", (isTest, flags, variant) => {
  jest.replaceProperty(EnvVars, "IS_E2E_TEST", isTest);
  setVariantOverrides({ variants: {} });
  expect(setE2EFeatureFlags({ config_a: 1 })).toEqual(flags);
  setE2EVariantOverrides({ chat: "on" });
  const { result } = renderHook(() => useVariant("chat", "off"));
  expect(result.current.value).toBe(variant);
  jest.restoreAllMocks();
});

test.each([
  ["[1,2]", [1, 2]],
  ["", "fallback"],
  ["{", "fallback"],
  [7, "fallback"],
])("the setting %j reads as %j", (text, value) => {
  expect(parseConfigString<unknown>(text, "fallback")).toEqual(value);
});

test("a server asks for a single user, and gets an empty variant without an answer", async () => {
  const ask = (id: string) =>
    FeatureFlagServerClient.getVariant({
      name: "chat",
      user: { device_id: id, user_properties: {} },
    });
  await expect(ask("ann")).rejects.toThrow("Feature flag server client is not initialized");

  FeatureFlagServerClient.init({ sdkKey: "key" });
  const request = jest.spyOn(globalThis, "fetch");
  request.mockImplementation(async (url) => {
    const { device_id } = JSON.parse(new URL(String(url)).searchParams.get("context")!);
    return Response.json({ chat: { key: device_id, payload: { a: 1 } } });
  });
  expect(await Promise.all([ask("ann"), ask("bob")])).toEqual([
    { value: "ann", payload: { a: 1 } },
    { value: "bob", payload: { a: 1 } },
  ]);
  request.mockResolvedValueOnce(new Response("Busy", { status: 503 }));
  expect(await ask("ann")).toEqual({ value: undefined, payload: undefined });

  jest.useFakeTimers();
  request.mockImplementationOnce(
    (_, init) =>
      new Promise((_resolve, reject) =>
        init!.signal!.addEventListener("abort", () => reject(new Error("Aborted"))),
      ),
  );
  const late = ask("ann");
  await jest.advanceTimersByTimeAsync(2000);
  expect(await late).toEqual({ value: undefined, payload: undefined });
});
