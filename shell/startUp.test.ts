import * as userDevice from "@/features/customer/pushNotifications";
import { Analytics } from "@tarvik/analytics/analytics";
import { inMemoryAuthToken, removeAuthToken } from "@tarvik/auth/authToken";
import * as config from "@tarvik/config/config";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import * as locale from "@tarvik/rn-app/locale";
import * as netInfo from "@tarvik/rn-app/setupNetInfo";
import * as trackingPermission from "@tarvik/rn-app/trackingPermission";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import * as timezone from "@tarvik/utils/timezone";

import { startUp } from "./startUp";

const token = { accessToken: "a.b.c", refreshToken: "r", expiry: 4_000_000_000 };

beforeEach(async () => {
  jest.spyOn(console, "error").mockImplementation();
  jest.spyOn(console, "info").mockImplementation();
  jest.spyOn(console, "warn").mockImplementation();
  await removeAuthToken();
  Object.assign(appTranslator, { language: undefined });
  await Persistency.setCookie({
    key: PersistencyKeys.AUTH_TOKEN_KEY,
    value: JSON.stringify(token),
  });
});
afterEach(() => jest.restoreAllMocks());

const fail = () => {
  throw new Error("broken");
};
const failToRead = (broken: string) => () => {
  const read = Persistency.getItem;
  jest
    .spyOn(Persistency, "getItem")
    .mockImplementation((key) =>
      key === broken ? Promise.reject(new Error("broken")) : read(key),
    );
};

test.each<[string, () => unknown]>([
  ["nothing", () => {}],
  ["reading the environment", failToRead(PersistencyKeys.ENVIRONMENT_KEY)],
  ["the environment", () => jest.spyOn(config, "loadConfig").mockImplementation(fail)],
  ["the time zone", () => jest.spyOn(timezone, "setDefaultTimezone").mockImplementation(fail)],
  [
    "the tracking permission",
    () => jest.spyOn(trackingPermission, "requestTrackingPermission").mockImplementation(fail),
  ],
  ["reading the language", failToRead(PersistencyKeys.LANG_KEY)],
  ["the language", () => jest.spyOn(locale, "setLocale").mockImplementation(fail)],
  ["analytics", () => jest.spyOn(Analytics, "setup").mockImplementation(fail)],
  ["the network probe", () => jest.spyOn(netInfo, "setupNetInfo").mockImplementation(fail)],
  [
    "push notifications",
    () => jest.spyOn(userDevice, "setupPushNotifications").mockRejectedValue(new Error("refused")),
  ],
])("the app opens, signed in and with its texts, even if %s fails", async (_step, breakIt) => {
  breakIt();
  await startUp();
  expect(inMemoryAuthToken).toEqual(token);
  expect(appTranslator.language).toBe("en-US");
  expect(appTranslator.t("cmp.navigation.bottomNavigation.search")).toBe("Search");
});

test("the app starts even if its language never loads", async () => {
  jest.useFakeTimers();
  jest.spyOn(locale, "setLocale").mockReturnValue(new Promise(() => {}));
  const opening = startUp();
  await jest.advanceTimersByTimeAsync(4000);
  await opening;
  expect(inMemoryAuthToken).toEqual(token);
  jest.useRealTimers();
});
