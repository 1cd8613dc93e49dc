import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { act, renderHook, waitFor } from "@testing-library/react-native";
import { Analytics } from "@tarvik/analytics/analytics";
import type { PropsWithChildren } from "react";

import { ConfigCatProvider } from "./ConfigCatProvider";
import { FlagUserEmailContext } from "./flagUser";
import type { SettingValue } from "./types";
import { useConfigValue } from "./useConfigValue";
import { useFeatureFlag } from "./useFeatureFlag";
import { useFeatureFlagOverrides } from "./useFeatureFlagOverrides";

const mockService = { getValue: jest.fn(), getAllValues: jest.fn() };
jest.mock("./configCat", () => ({ createConfigCat: async () => mockService }));

let email: string | undefined;

function read<Result>(hook: () => Result, flagOverrides?: Record<string, SettingValue>) {
  const client = new QueryClient({
    defaultOptions: { queries: { retry: false, gcTime: Infinity } },
  });
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={client}>
      <ConfigCatProvider config={{ key: "key", flagOverrides }}>
        <FlagUserEmailContext.Provider value={email}>{children}</FlagUserEmailContext.Provider>
      </ConfigCatProvider>
    </QueryClientProvider>
  );
  return renderHook(hook, { wrapper });
}

beforeEach(() => {
  email = undefined;
  useFeatureFlagOverrides.getState().clear();
  mockService.getValue.mockReset().mockResolvedValue(null);
  jest.spyOn(Analytics, "track").mockClear().mockImplementation();
});

test.each([
  { override: false, remote: true, expected: false },
  { override: undefined, remote: true, expected: true },
  { override: undefined, remote: null, expected: "default" },
])("an override wins over the remote value, and that over the default: %p", async (values) => {
  if (values.override !== undefined) {
    useFeatureFlagOverrides.getState().addFlag("config_a", values.override);
  }
  mockService.getValue.mockResolvedValue(values.remote);
  const { result } = read(() =>
    useConfigValue<SettingValue>({ setting: "config_a", defaultValue: "default" }),
  );
  // The component must render again, even if only this has changed.
  await waitFor(() => expect(result.current[1]).toBe(true));
  expect(result.current[0]).toBe(values.expected);
});

test("loading also ends if there is no value, or if it fails", async () => {
  const absent = read(() => useConfigValue({ setting: "config_a", defaultValue: undefined }));
  expect(absent.result.current).toEqual([undefined, false, null]);
  await waitFor(() => expect(absent.result.current).toEqual([undefined, true, null]));

  mockService.getValue.mockRejectedValue(new Error("offline"));
  const failed = read(() => useFeatureFlag("feature_a"));
  await waitFor(() => expect(failed.result.current).toEqual([false, true, new Error("offline")]));
  expect(Analytics.track).not.toHaveBeenCalled();
});

test("a value is reported once for each change, however many screens read it", async () => {
  mockService.getValue.mockResolvedValue(true);
  const { result } = read(() => [useFeatureFlag("feature_b"), useFeatureFlag("feature_b")]);
  await waitFor(() => expect(result.current[0]?.[0]).toBe(true));
  act(() => useFeatureFlagOverrides.getState().addFlag("feature_b", false));
  expect(jest.mocked(Analytics.track).mock.calls).toEqual([
    ["$exposure", { flag_key: "feature_b", variant: "true" }],
    ["$exposure", { flag_key: "feature_b", variant: "false" }],
  ]);
});

test("signing in loads the person's value, and shows the old one until then", async () => {
  mockService.getValue.mockImplementation(async (_, user) => user.email ?? "nobody");
  const { result, rerender } = read(() =>
    useConfigValue({ setting: "config_a", defaultValue: "" }),
  );
  await waitFor(() => expect(result.current[0]).toBe("nobody"));
  email = "ann@example.com";
  rerender({});
  expect(result.current.slice(0, 2)).toEqual(["nobody", true]);
  await waitFor(() => expect(result.current[0]).toBe("ann@example.com"));
});

test("if values are given, the service is never asked", async () => {
  const { result } = read(() => useFeatureFlag("feature_a", { defaultValue: true }), {});
  await waitFor(() => expect(result.current).toEqual([true, true, null]));
  expect(mockService.getValue).not.toHaveBeenCalled();
});
