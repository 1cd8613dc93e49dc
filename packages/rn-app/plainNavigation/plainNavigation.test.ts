import { getPathFromState } from "expo-router/react-navigation";
import { addNotificationResponseReceivedListener } from "expo-notifications";

import { Datadog } from "@tarvik/datadog/datadog";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { LOCALES } from "@tarvik/i18n/locales";

import { getPathFromI18nState, getStateFromI18nPath, subscribe } from ".";

jest.mock("expo-notifications", () => ({
  addNotificationResponseReceivedListener: jest.fn(() => ({ remove: jest.fn() })),
}));

const screens = { Search: "s/search", Store: "s/store/:id", NotFound: "*" };
const linking = {
  screens: { Root: { path: "", screens }, Localized: { path: ":language", screens } },
};
const locales = { ...LOCALES, "fr-FR": { ...LOCALES["fr-FR"]!, active: false } };

function open(path: string) {
  const options = { subdirectoryPath: "s", defaultPath: "search", locales };
  const state = getStateFromI18nPath(path, linking, options);
  return state && "key" in state ? undefined : getPathFromState(state!, linking);
}

const speak = (locale: string) => appTranslator.changeLanguage(locale);
afterEach(() => speak("en-US"));

test.each([
  // The app's locale, the path, what it opens, and the app's locale afterwards.
  ["en-US", "/de", "/de/s/search", "en-US"],
  ["de-DE", "/en/", "/s/search", "en-US"],
  ["de-DE", "/en/s/store/7", "/s/store/7", "en-US"],
  ["en-US", "/de/s/store/7", "/de/s/store/7", "de-DE"],
])("in %s, %s opens %s", async (interfaceLocale, path, opened, after) => {
  await speak(interfaceLocale);
  expect(open(path)).toBe(opened);
  await Promise.resolve();
  expect(appTranslator.language).toBe(after);
});

test("a path in a language that isn't offered is not found", () => {
  const state = getStateFromI18nPath("/fr/s/store/7", linking, {
    subdirectoryPath: "s",
    defaultPath: "search",
    locales,
  });
  expect(state).toEqual({
    routes: [{ name: "Root", state: { routes: [{ name: "NotFound", path: "/fr/s/store/7" }] } }],
  });
});

test("paths name every language but English", async () => {
  const state = {
    routes: [
      {
        name: "Localized",
        params: { language: "it" },
        state: { routes: [{ name: "Store", params: { id: "7" } }] },
      },
    ],
  };
  await speak("de-DE");
  expect(getPathFromI18nState(state, linking)).toBe("/de/s/store/7");
  await speak("en-US");
  expect(getPathFromI18nState(state, linking)).not.toContain("it");
});

test("a tapped notification opens its address, if that is a text", () => {
  const listener = jest.fn();
  const error = jest.spyOn(Datadog, "addError").mockResolvedValue();
  const stop = subscribe(listener);
  const [tap] = jest.mocked(addNotificationResponseReceivedListener).mock.lastCall!;
  const play = (url: unknown) =>
    tap({ notification: { request: { content: { data: { url } } } } } as never);
  play("tarvik://s/search");
  play(7);
  play(undefined);
  expect(listener.mock.calls).toEqual([["tarvik://s/search"]]);
  expect(error).toHaveBeenCalledTimes(1);
  stop();
});
