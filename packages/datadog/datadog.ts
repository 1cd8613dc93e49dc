import { consoleDatadog } from "./consoleDatadog";
import { loadService } from "./sdk";
import { createServiceDatadog } from "./serviceDatadog";
import type { DatadogFacade } from "./types";

/** The only road to the monitoring service. No operation ever throws or rejects. */
export const Datadog: DatadogFacade = loadService
  ? createServiceDatadog(loadService)
  : consoleDatadog;
