import { expect, test } from "../fixtures";

const store = "/s/location/paris-015";

test("a link that is tapped while the app runs opens its screen", async ({ phone }) => {
  phone.open();
  await phone.sees("Book this store");
  phone.emit("url", { url: `https://tarvik.example${store}` });
  await phone.sees("Opening hours");
});

test("an attribution link opens its screen", async ({ phone }) => {
  phone.open();
  await phone.sees("Book this store");
  const found = { deepLinkStatus: "FOUND", data: { deep_link_value: store } };
  phone.emit("onDeepLinking", JSON.stringify(found));
  await phone.sees("Opening hours");
});

test("a message that arrives while the app is open shows as an alert", async ({ phone }) => {
  phone.open();
  await phone.sees("Book this store");
  const notification = { request: { identifier: "1", content: { title: "Your bags" } }, date: 1 };
  const handler = "ExpoNotificationsHandlerModule";
  phone.emitFrom(handler, "onHandleNotification", { id: "task", notification });
  const calls = () => phone.calls(handler, "handleNotificationAsync");
  await expect.poll(calls).toMatchObject([["task", { shouldShowBanner: true }]]);
});
