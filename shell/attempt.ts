import { Datadog } from "@tarvik/datadog/datadog";

/** One broken step costs that step only: the app always opens. */
export async function attempt(step: () => unknown) {
  try {
    await step();
  } catch (error) {
    Datadog.logger.error(String(error), { error });
  }
}
