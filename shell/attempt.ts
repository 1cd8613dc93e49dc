import { Datadog } from "@tarvik/datadog/datadog";

/** Runs one step of the start. If it fails, the app opens without it. */
export async function attempt(step: () => unknown) {
  try {
    await step();
  } catch (error) {
    Datadog.logger.error(String(error), { error });
  }
}
