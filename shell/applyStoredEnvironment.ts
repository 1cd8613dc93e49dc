import { loadConfig } from "@tarvik/config/config";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

/** The back end that a developer has chosen; before it, nothing may be asked for. */
export async function applyStoredEnvironment() {
  const name = await Persistency.getItem(PersistencyKeys.ENVIRONMENT_KEY);
  if (name) loadConfig(name);
}
