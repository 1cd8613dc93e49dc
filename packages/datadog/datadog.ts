import { cleanDataForLogging } from "./cleanDataForLogging";
import { consoleDatadog } from "./consoleDatadog";
import { loadService } from "./sdk";
import { createServiceDatadog } from "./serviceDatadog";
import type { DatadogFacade, Fields } from "./types";

const facade = loadService ? createServiceDatadog(loadService) : consoleDatadog;

/** Masks personal data in reports. Callers pass whole orders, profiles and route parameters. */
const withCleanContext =
  <What, Result>(report: (what: What, context?: Fields) => Result) =>
  (what: What, context?: Fields) =>
    context ? report(what, clean(context)) : report(what);

function clean(context: Fields) {
  try {
    return cleanDataForLogging({ data: context, maxArrayLength: 50, maxDepth: 8 });
  } catch {
    // Data that contains itself can't be copied, so report without it.
    return {};
  }
}

/** Sends everything to the monitoring service. No operation ever throws or rejects. */
export const Datadog: DatadogFacade = {
  ...facade,
  logger: {
    info: withCleanContext(facade.logger.info),
    warn: withCleanContext(facade.logger.warn),
    error: withCleanContext(facade.logger.error),
  },
  addAction: withCleanContext(facade.addAction),
  addError: withCleanContext(facade.addError),
};
