import { act, renderHook, waitFor } from "@testing-library/react-native";

import { FeatureFlagsProvider } from "./FeatureFlagsProvider";
import { useIsFeatureEnabled } from "./useIsFeatureEnabled";
import { useVariant } from "./useVariant";
import { OverrideMode, setVariantOverrides, useVariantOverrides } from "./useVariantOverrides";
import { useVariants } from "./useVariants";

const config = {
  sdkKey: "",
  isAutoExposureTrackingEnabled: false,
  variants: { pusher: "on", experiment: "true" },
};

beforeEach(() => setVariantOverrides({ variants: {}, mode: OverrideMode.OverService }));

test("components with different fallbacks keep their own, and stop rendering", () => {
  let renders = 0;
  const { result } = renderHook(() => {
    renders += 1;
    return [useVariant("unknown", "off").value, useVariant("unknown", "control").value];
  });
  expect(result.current).toEqual(["off", "control"]);
  expect(renders).toBeLessThan(4);
  expect(useVariants.getState().variants.unknown).toBeDefined();
});

test("components use the service's variant once it has answered, unless there is an override", async () => {
  const user = { targetingAttributes: {} };
  const { result } = renderHook(() => {
    FeatureFlagsProvider({ config, user });
    return [
      useIsFeatureEnabled("pusher"),
      useIsFeatureEnabled("experiment", { defaultValue: "control", enabledValue: "true" }),
    ];
  });
  expect(result.current).toEqual([false, false]);
  await waitFor(() => expect(result.current).toEqual([true, true]));

  act(() => useVariantOverrides.getState().addOverride("pusher", { value: "off" }));
  expect(result.current).toEqual([false, true]);

  act(() => setVariantOverrides({ variants: { pusher: "on" } }));
  expect(result.current).toEqual([true, false]);
});

test("a component renders only once if nobody knows its key", () => {
  const read = jest.fn(() => useVariant("never heard of", "off").value);
  renderHook(read);
  expect(useVariants.getState().variants["never heard of"]).toEqual({ value: "off" });
  expect(read).toHaveBeenCalledTimes(1);
});
