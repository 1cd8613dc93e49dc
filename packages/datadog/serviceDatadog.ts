import type { DatadogFacade, Fields, MonitoringService, ReportedError } from "./types";

type Call = (service: MonitoringService) => Promise<void>;

// Calls wait for consent, which may never come. This limit keeps them from filling the memory.
const MAX_WAITING_CALLS = 200;

/** Sends everything to the real service, which is loaded when monitoring starts. */
export function createServiceDatadog(load: () => Promise<MonitoringService>): DatadogFacade {
  let state: "waiting" | "starting" | "started" | "off" = "waiting";
  let service: MonitoringService | undefined;
  let waiting: Call[] = [];
  let sessionId: string | undefined;
  let sections: Record<string, Fields> = {};
  /** How many callers want the screen to be recorded. */
  let recorders = 0;

  // Callers report from inside their own error handling, so nothing here may fail.
  async function run(call: Call) {
    if (service && state === "started") {
      await call(service).catch(() => {});
    } else if (state !== "off" && waiting.length < MAX_WAITING_CALLS) {
      waiting.push(call);
    }
  }

  async function readSessionId() {
    sessionId = await service?.getSessionId().catch(() => undefined);
  }

  const log = (level: "info" | "warn" | "error") => (message: string, context?: Fields) =>
    void run((to) => to.log(level, message, context));

  return {
    async init(config) {
      if (state !== "waiting") return;
      state = "starting";
      // With a sample rate, the recording runs from the start and never ends.
      if (config.sessionReplaySampleRate !== undefined) recorders += 1;
      try {
        if (!config.enabled || !config.clientToken) throw new Error("Monitoring is switched off.");
        service = await load();
        await service.start(config);
        state = "started";
      } catch {
        state = "off";
      }
      const calls = waiting;
      waiting = [];
      for (const call of calls) void run(call);
      await readSessionId();
    },
    logger: { info: log("info"), warn: log("warn"), error: log("error") },
    getSessionId: () => sessionId,
    registerNavigationContainer(container, screenName) {
      const startView = () => {
        const route = container.getCurrentRoute();
        if (!route) return;
        void run((to) => to.startView(route.key, screenName.current || route.name));
        void readSessionId();
      };
      // The screen's name is known only after it has rendered.
      container.addListener("state", () => setTimeout(startView));
      startView();
    },
    setUser: (user) => run((to) => to.setUser(user)),
    clearUser: () => run((to) => to.clearUser()),
    getSessionContext: () => sections,
    addSessionContext(section, fields) {
      const merged = { ...sections[section], ...fields };
      sections = { ...sections, [section]: merged };
      return run((to) => to.setAttributes({ [section]: merged }));
    },
    clearSessionContext() {
      const names = Object.keys(sections);
      sections = {};
      void run((to) => to.removeAttributes(names));
    },
    addAction(name, context) {
      const at = Date.now();
      return run((to) => to.addAction(name, context, at));
    },
    addError(error, context) {
      const at = Date.now();
      return run((to) => to.addError(describeError(error), context, at));
    },
    async addTiming(name) {
      // The service notes the time of the call, so a later call would give a wrong figure.
      if (state === "started") await run((to) => to.addTiming(name));
    },
    addFeatureFlagEvaluation: (key, value) => run((to) => to.addFeatureFlagEvaluation(key, value)),
    startSessionReplayRecording() {
      recorders += 1;
      void run((to) => to.startReplay());
      return () => {
        recorders -= 1;
        if (recorders === 0) void run((to) => to.stopReplay());
      };
    },
    stopSession: () => void run((to) => to.stopSession()),
  };
}

function describeError(error: unknown): ReportedError {
  if (error instanceof Error) {
    const { dd_fingerprint: fingerprint } = error as { dd_fingerprint?: string };
    return { message: error.message, stack: error.stack ?? "", fingerprint };
  }
  return { message: typeof error === "string" ? error : describe(error), stack: "" };
}

function describe(value: unknown) {
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
}
