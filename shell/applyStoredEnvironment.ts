import { loadConfig } from "@tarvik/config/config";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

/**
 * Switches to the environment that a developer has chosen. Send no request before, or it would go
 * to the wrong back end.
 */
export async function applyStoredEnvironment() {
  const name = await Persistency.getItem(PersistencyKeys.ENVIRONMENT_KEY);
  if (name) loadConfig(name);
}
