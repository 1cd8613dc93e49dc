/*
 * Drives the monitoring facade against a fake service that writes down its calls in order. A test
 * builds both with `setUp`, calls the facade before, during or after `init`, lets the start finish
 * with `settled`, and looks at what reached the service. `load` is a mock, which shows whether the
 * service was asked for at all.
 */
import { createServiceDatadog } from "./serviceDatadog";
import type { MonitoringService } from "./types";

const config = {
  clientToken: "token",
  applicationId: "id",
  service: "customer-mobile",
  env: "prod",
  enabled: true,
};

function setUp(overrides: Partial<MonitoringService> = {}) {
  const calls: unknown[][] = [];
  const record =
    (name: keyof MonitoringService) =>
    async (...args: unknown[]) =>
      void calls.push([name, ...args]);
  // The cast hides that some operations, such as `log` and `startView`, have no entry here. A test
  // that reaches one has to pass it in `overrides`.
  const service = {
    start: record("start"),
    addAction: record("addAction"),
    addError: record("addError"),
    addTiming: record("addTiming"),
    setUser: record("setUser"),
    clearUser: record("clearUser"),
    setAttributes: record("setAttributes"),
    removeAttributes: record("removeAttributes"),
    startReplay: record("startReplay"),
    stopReplay: record("stopReplay"),
    getSessionId: async () => "session",
    ...overrides,
  } as MonitoringService;
  const load = jest.fn(async () => service);
  return { datadog: createServiceDatadog(load), calls, load };
}

/**
 * The timer fires after the pending promise callbacks. `init` waits only for promises here, so one
 * turn is enough to finish it.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test("what is reported before monitoring starts arrives afterwards, except timings", async () => {
  const { datadog, calls, load } = setUp();
  jest.spyOn(Date, "now").mockReturnValue(5);
  datadog.addTiming("[App] Loading resources");
  datadog.addError(Object.assign(new Error("no"), { stack: "stack", dd_fingerprint: "403" }));
  datadog.addError("text", { a: 1 });
  expect(load).not.toHaveBeenCalled();

  datadog.init(config);
  await settled();
  expect(datadog.getSessionId()).toBe("session");
  expect(calls).toEqual([
    ["start", config],
    ["addError", { message: "no", stack: "stack", fingerprint: "403" }, undefined, 5],
    ["addError", { message: "text", stack: "" }, { a: 1 }, 5],
  ]);
});

test("a sign-out while monitoring starts comes after the sign-in before it", async () => {
  const { datadog, calls } = setUp({
    getSessionId: async () => {
      // This runs while `init` reads the session id, after the waiting calls were sent. If the id
      // were read before them, this call would overtake the waiting `setUser`, and the user would
      // stay set.
      void datadog.clearUser();
      return "session";
    },
  });
  void datadog.setUser({ id: "ann" });
  datadog.init(config);
  await settled();
  expect(calls.slice(1)).toEqual([["setUser", { id: "ann" }], ["clearUser"]]);
});

test("fields that are added to a section later keep the others", async () => {
  const { datadog, calls } = setUp();
  datadog.init(config);
  await settled();
  // Once started, the facade reaches the service before its first await, so `calls` is complete
  // without another `settled`.
  datadog.addSessionContext("application", { locale: "en-US", build: 1 });
  datadog.addSessionContext("application", { locale: "de-DE" });
  expect(datadog.getSessionContext()).toEqual({ application: { locale: "de-DE", build: 1 } });
  datadog.clearSessionContext();
  expect(datadog.getSessionContext()).toEqual({});
  expect(calls.at(-1)).toEqual(["removeAttributes", ["application"]]);
});

test.each([
  ["without a key", { ...config, clientToken: "" }],
  ["switched off", { ...config, enabled: false }],
])("%s the service is never loaded", async (_, off) => {
  const { datadog, load } = setUp();
  // `init` decides this before it first waits, so the state is already "off" when the action
  // comes, and the action is dropped.
  datadog.init(off);
  await datadog.addAction("[Search] Press store card");
  expect(load).not.toHaveBeenCalled();
});

test("if the service fails, no caller notices", async () => {
  const fail = async () => {
    throw new Error("no");
  };
  const { datadog } = setUp({ addAction: fail, getSessionId: fail });
  datadog.init(config);
  await settled();
  await expect(datadog.addAction("store_not_found")).resolves.toBeUndefined();
  expect(datadog.getSessionId()).toBeUndefined();
});

// Each caller raises a count, and only the step down to 0 stops the recording. Alone, a caller
// goes from 1 to 0. With another caller it goes from 2 to 1, and likewise with a sample rate,
// which `init` counts as a caller that never leaves.
test.each([
  ["ends when its only caller ends it", {}, false, ["startReplay", "stopReplay"]],
  ["goes on while another caller wants it", {}, true, ["startReplay", "startReplay"]],
  ["never ends with a sample rate", { sessionReplaySampleRate: 20 }, false, ["startReplay"]],
])("a recording %s", async (_, settings, isWantedElsewhere, expected) => {
  const { datadog, calls } = setUp();
  datadog.init({ ...config, ...settings });
  await settled();
  if (isWantedElsewhere) datadog.startSessionReplayRecording();
  datadog.startSessionReplayRecording()();
  expect(calls.slice(1).map(([name]) => name)).toEqual(expected);
});
