import type { DatadogFacade } from "./types";

const resolved = async () => {};

/** The service takes only these characters in the name of a timing. */
const sanitizeTiming = (name: string) => name.replace(/[^\w.@$-]/g, "_");

/** Prints what the monitoring service would receive. */
export const consoleDatadog: DatadogFacade = {
  init: () => {},
  logger: {
    info: (...args) => console.info("[Datadog logger]", ...args),
    warn: (...args) => console.warn("[Datadog logger]", ...args),
    error: (...args) => console.error("[Datadog logger]", ...args),
  },
  getSessionId: () => undefined,
  registerNavigationContainer: () => {},
  setUser: resolved,
  clearUser: resolved,
  getSessionContext: () => ({}),
  addSessionContext: resolved,
  clearSessionContext: () => {},
  addAction: async (...args) => console.info("[Datadog.addAction]", ...args),
  addError: async (...args) => console.error("[Datadog.addError]", ...args),
  addTiming: async (name) => console.info("[Datadog.addTiming]", sanitizeTiming(name)),
  addFeatureFlagEvaluation: resolved,
  startSessionReplayRecording: () => () => {},
  stopSession: () => {},
};
