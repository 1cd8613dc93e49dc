import { createIntercom } from "./intercom";
import { createStandIn } from "./standIn";
import type { Messenger } from "./types";
import { useMessenger } from "./useMessenger";

beforeEach(() => {
  jest.spyOn(console, "info").mockImplementation();
  useMessenger.getState().close();
});
afterEach(() => jest.restoreAllMocks());

function start(overrides: Partial<Messenger> = {}) {
  const service = { ...createStandIn(), ...overrides };
  const intercom = createIntercom(async () => service);
  return { intercom, service };
}
const currentUser = () => useMessenger.getState().user?.userId;

test("whoever signs in last stays signed in, however slow the service is", async () => {
  const slowLogout = async () => {
    await new Promise((resolve) => setTimeout(resolve, 20));
    useMessenger.setState({ user: null });
  };
  const { intercom } = start({ logout: slowLogout });

  void intercom.loginUserWithUserAttributes({ userId: "ann" });
  void intercom.logout();
  void intercom.loginUserWithUserAttributes({ userId: "bob" });
  await intercom.loginUserWithUserAttributes({ userId: "cem" });

  expect(currentUser()).toBe("cem");
  expect(intercom.loggedIn).toBe(true);
  await intercom.logout();
  expect(currentUser()).toBeUndefined();
});

test("a user remembered from an earlier run is signed out before anything shows", async () => {
  const calls: string[] = [];
  const { intercom } = start({
    logout: async () => void calls.push("logout"),
    show: async () => void calls.push("show"),
  });
  await intercom.present();
  expect(calls).toEqual(["logout", "show"]);
});

test("a draft stays until another person signs in", async () => {
  const { intercom } = start();
  await intercom.present();
  useMessenger.getState().setDraft("Where is my bag?");
  // The profile arrives, and then once more with a name.
  await intercom.loginUserWithUserAttributes({ userId: "ann" });
  await intercom.loginUserWithUserAttributes({ userId: "ann", name: "Ann" });
  expect(useMessenger.getState()).toMatchObject({
    isOpen: true,
    draft: "Where is my bag?",
    user: { userId: "ann", name: "Ann" },
  });

  await intercom.loginUserWithUserAttributes({ userId: "bob" });
  expect(useMessenger.getState()).toMatchObject({ isOpen: false, draft: "" });
});

test("the stand-in's log contains no personal data", async () => {
  const { intercom } = start();
  const ann = { userId: "u1", email: "ann@example.com", name: "Ann", phone: "+447700900123" };
  await intercom.loginUserWithUserAttributes(ann);
  await intercom.updateUser(ann);
  expect(jest.mocked(console.info).mock.calls).toEqual([
    ["[@tarvik/intercom] loginUserWithUserAttributes", "u1"],
    ["[@tarvik/intercom] updateUser", "u1"],
  ]);
});

test("if a call fails, only its caller notices", async () => {
  const { intercom } = start({ login: jest.fn().mockRejectedValue(new Error("offline")) });
  const login = intercom.loginUserWithUserAttributes({ userId: "ann" });
  const present = intercom.presentMessageComposer("Error code: AB12");
  await expect(login).rejects.toThrow("offline");
  expect(intercom.loggedIn).toBe(false);
  await present;
  expect(useMessenger.getState()).toMatchObject({ isOpen: true, draft: "Error code: AB12" });
});

test("closing the messenger tells those who wait for it", async () => {
  const { intercom } = start();
  const onHide = jest.fn();
  const subscription = intercom.onHide(onHide);
  await intercom.present();
  expect(intercom.open).toBe(true);
  useMessenger.getState().close();
  expect(onHide).toHaveBeenCalledTimes(1);

  subscription.remove();
  await intercom.present();
  useMessenger.getState().close();
  expect(onHide).toHaveBeenCalledTimes(1);
});
