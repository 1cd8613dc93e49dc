import { expect, test } from "../fixtures";

test("monitoring learns of native crashes, and follows requests to the back end", async ({
  phone,
}) => {
  phone.open();
  const settings = () => phone.calls("DdSdk", "initialize")[0]?.[0];
  await expect
    .poll(settings)
    .toMatchObject({ rumConfiguration: { nativeCrashReportEnabled: true } });
  await phone.press("Book this store");
  const headers = () => phone.calls("Networking", "sendRequest").flatMap((request) => request[3]);
  await expect.poll(headers).toContainEqual(["x-datadog-trace-id", expect.any(String)]);
});

test("events reach analytics without Google's services, and if attribution never answers", async ({
  phone,
}) => {
  const fail = async () => {
    throw new Error("Google Play services are missing");
  };
  phone.answer("AnalyticsReactNativePluginAdvertisingId", {
    getAdvertisingId: fail,
    getIsLimitAdTrackingEnableStatus: fail,
  });
  phone.open();
  const sent = () => JSON.stringify(phone.calls("Networking", "sendRequest"));
  await expect.poll(sent).toContain("Application Opened");
});
