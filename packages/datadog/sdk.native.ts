import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";

import type { MonitoringService } from "./types";

/** Loaded late, so that the SDK doesn't delay the first screen. */
export const loadService: (() => Promise<MonitoringService>) | undefined = isDevelopmentHost
  ? undefined
  : async () => (await import("./service.native")).service;
