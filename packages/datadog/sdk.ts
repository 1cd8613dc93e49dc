import type { MonitoringService } from "./types";

/** The monitoring service has no SDK here: the console stands in. */
export const loadService: (() => Promise<MonitoringService>) | undefined = undefined;
