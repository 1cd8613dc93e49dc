import type { MonitoringService } from "./types";

/** Browsers have no SDK of the monitoring service, so the console replaces it. */
export const loadService: (() => Promise<MonitoringService>) | undefined = undefined;
