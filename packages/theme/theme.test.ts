import { act, renderHook } from "@testing-library/react-native";
import { Dimensions } from "react-native";

import { DeviceContext } from "./DeviceContext";
import { styleFromPressableState } from "./interactionStyles";
import { prefixMatchSmallOrNative } from "./prefixMatchSmallOrNative";
import { theme } from "./theme";
import { tw } from "./tw";

describe("tokens as plain values", () => {
  let warn: jest.SpyInstance;
  beforeEach(() => {
    warn = jest.spyOn(console, "warn").mockImplementation(() => {});
  });
  afterEach(() => warn.mockRestore());

  test.each([
    ["5", 20],
    ["3.5", 14],
    ["26", 104],
    ["px", 1],
    ["0", 0],
    ["screen-xs", 375],
    ["screen-md", 768],
    ["screen-2xl", 1466],
  ])("spacing %s is %d", (key, units) => {
    expect(theme.spacing(key)).toBe(units);
    expect(warn).not.toHaveBeenCalled();
  });

  test.each([
    ["primary", "#454CED"],
    ["primary-700", "#454CED"],
    ["black", "#272730"],
    ["gray-500", "#60606E"],
    ["lilac-700", "#7626F7"],
  ])("colour %s is %s", (name, value) => expect(theme.color(name)).toBe(value));

  test("unknown tokens warn and give a neutral value", () => {
    expect(theme.spacing("5.1")).toBe(0);
    expect(theme.color("neutral-500")).toBe("#000");
    expect(theme.zIndex("3")).toBe(0);
    expect(warn).toHaveBeenCalledTimes(3);
    expect(warn).toHaveBeenCalledWith("[@tarvik/theme]: 5.1 is an unknown spacing");
  });
});

function openWindow(width: number) {
  const window = { width, height: 800, scale: 2, fontScale: 1 };
  act(() => Dimensions.set({ window }));
  renderHook(DeviceContext);
}

describe("tw", () => {
  test.each([
    ["font-bold", { fontFamily: "InstrumentSans_Bold" }],
    ["font-light", { fontFamily: "InstrumentSans_Regular" }],
    ["text-primary", { color: "#454CED" }],
    ["min-h-12 mt-26", { minHeight: 48, marginTop: 104 }],
    ["ios:leading-none web:outline-none", {}],
  ])("%s", (classes, style) => expect(tw.style(classes)).toEqual(style));

  test("breakpoints follow the window", () => {
    openWindow(360);
    expect(tw`xs:top-auto`).toEqual({});
    openWindow(390);
    expect(tw`xs:top-auto`).toEqual({ top: "auto" });
  });

  test("a wide tablet keeps the phone's compact layout", () => {
    openWindow(1280);
    expect(tw.prefixMatch("lg")).toBe(true);
    expect(prefixMatchSmallOrNative()).toBe(true);
  });
});

describe("the look of a pressable", () => {
  const look = { base: { opacity: 1 }, pressed: { opacity: 2 }, disabled: { opacity: 3 } };
  const flat = (...args: Parameters<typeof styleFromPressableState>) =>
    Object.assign({}, ...[styleFromPressableState(...args)].flat(9).filter(Boolean));

  test.each([
    ["disabled wins over pressed", { pressed: true, disabled: true }, undefined, 3],
    ["a caller's plain style overrides all states", { pressed: true }, { opacity: 9 }, 9],
    [
      "a caller's style for a state applies in it",
      { pressed: true },
      { pressed: { opacity: 9 } },
      9,
    ],
    ["a caller's style for a state applies in no other", {}, { pressed: { opacity: 9 } }, 1],
    [
      "a caller's function gets the state",
      { disabled: true },
      (state: object) => ("disabled" in state ? { opacity: 9 } : undefined),
      9,
    ],
  ])("%s", (_name, state, extra, opacity) => {
    expect(flat(look, state, extra as never).opacity).toBe(opacity);
  });
});
