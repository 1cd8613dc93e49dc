import { act, renderHook } from "@testing-library/react-native";

import { Config } from "@tarvik/config/config";

import { emailExp } from "./emailExp";
import { first } from "./first";
import { getFullName } from "./getFullName";
import { getListQueryNodes } from "./getListQueryNodes";
import { getMarketingURL } from "./getMarketingURL";
import { getQueryErrorMessage } from "./getQueryErrorMessage";
import { getStaticMap } from "./getStaticMap";
import { assertRequiredFields } from "./hasRequiredFields";
import { splitFullName } from "./splitFullName";
import { getHashOfString, stringToAvatar } from "./stringToAvatar";
import { trimText } from "./trimText";
import { useBoolean } from "./useBoolean";
import { useUpdateEffect } from "./useUpdateEffect";

test.each<[string, unknown, unknown]>([
  ["a list's first element", first([3, 4]), 3],
  ["the message of a field's error", first({ number: undefined, valid: "Wrong" }), "Wrong"],
  ["the message of a plain error", first("Wrong"), "Wrong"],
  ["no first element", first(undefined), undefined],
  [
    "a name in title case",
    getFullName({ firstName: "ada MARIE", lastName: "lOVElace" }),
    "Ada Marie Lovelace",
  ],
  ["a last name alone", getFullName({ lastName: "lovelace" }), "Lovelace"],
  ["nobody's name", getFullName(undefined), ""],
  ["a short text", trimText("abc", 3), "abc"],
  ["a long text", trimText("abcd", 3), "abc..."],
  ["a text cut within an emoji", trimText("ab🧳cd", 3), "ab..."],
  ["nodes without gaps", getListQueryNodes({ edges: [{ node: 1 }, null, { node: null }] }), [1]],
  ["no nodes", getListQueryNodes({ edges: null }), []],
  [
    "the back end's message",
    getQueryErrorMessage({ message: "a", response: { errors: [{ message: "b" }] } }),
    "b",
  ],
  [
    "the error's own message",
    getQueryErrorMessage({ message: "a", response: { errors: [] } }),
    "a",
  ],
  ["a hash", getHashOfString("abc"), 96354],
  [
    "an avatar",
    stringToAvatar("abc"),
    { color: "hsl(234,54%,74%)", backgroundColor: "hsla(234,54%,74%,0.2)", label: "A" },
  ],
])("gives %s", (_, actual, expected) => {
  expect(actual).toEqual(expected);
});

test.each([
  ["", "", "", ""],
  [" Ada ", "Ada", "", "Ada"],
  ["Ada  Marie Lovelace", "Ada", "Marie Lovelace", "Ada Marie Lovelace"],
])("splits the name %p", (text, firstName, lastName, fullName) => {
  expect(splitFullName(text)).toEqual({ firstName, lastName, fullName });
});

test.each([
  ["ada@mail.test.example", true],
  ["ada.l+x@test.io", true],
  ["ada@test", false],
  ["ada l@test.io", false],
  ["ada..l@test.io", false],
])("%s is an e-mail address: %s", (text, expected) => {
  expect(emailExp.test(text)).toBe(expected);
});

test.each([
  [{ language: "en", path: "legal/terms" }, "/en/legal/terms"],
  [{ language: "en", path: "?a=1" }, "/en?a=1"],
  [{ path: "/" }, ""],
])("the page %j is at %p", (page, path) => {
  expect(getMarketingURL(page)).toEqual({ path, url: Config.apps.customer + path });
});

test("a map picture has pins only when asked for", () => {
  const options = { latitude: 52.5, longitude: 13.4, zoom: 14, width: 220, height: 330, key: "k" };
  const plain =
    "/maps/api/staticmap?language=en&size=220x330&zoom=14&scale=2&center=52.5,13.4&maptype=roadmap&format=png&key=k&map_id=m";
  expect(getStaticMap({ ...options, mapId: "m" })).toBe(Config.googleMaps.url + plain);
  const markers = [
    { latitude: 1, longitude: 2 },
    { latitude: 3, longitude: 4 },
  ];
  expect(getStaticMap({ ...options, mapId: "m", markers, markersIcon: "i" })).toBe(
    `${Config.googleMaps.url}${plain}&markers=icon:i|scale:2|1,2|3,4`,
  );
});

test("names the fields that are missing", () => {
  expect(() => assertRequiredFields({ a: 1, b: null }, ["a", "b"])).toThrow(
    '[assertRequiredFields] expected {"a":1,"b":null} object to have non-nullable "a", "b" fields',
  );
});

test("a press flips a boolean, a boolean sets it", () => {
  const { result } = renderHook(() => useBoolean());
  act(() => result.current[1]({ nativeEvent: {} }));
  expect(result.current[0]).toBe(true);
  act(() => result.current[1](true));
  expect(result.current[0]).toBe(true);
});

test("an update effect leaves out the first render", () => {
  const effect = jest.fn();
  const { rerender } = renderHook(
    ({ value }: { value: number }) => useUpdateEffect(effect, [value]),
    {
      initialProps: { value: 1 },
    },
  );
  expect(effect).not.toHaveBeenCalled();
  rerender({ value: 2 });
  expect(effect).toHaveBeenCalledTimes(1);
});
