import type { ExperimentUser, Variant } from "./types";

const TIMEOUT_MS = 2000;
const SERVICE = "https://api.lab.amplitude.com/v1/vardata";

let deploymentKey: string | undefined;

/**
 * For servers, which many people use. Each request names its user, and nothing is kept, so that
 * nobody gets the variants of somebody else. It reports no exposures.
 */
export const FeatureFlagServerClient = {
  init({ sdkKey }: { sdkKey: string }) {
    deploymentKey = sdkKey;
  },

  /** Returns an empty variant if the service doesn't answer in time. */
  async getVariant({ name, user }: { name: string; user: ExperimentUser }): Promise<Variant> {
    if (!deploymentKey) throw new Error("Feature flag server client is not initialized");
    const query = new URLSearchParams({ flag_keys: name, context: JSON.stringify(user) });
    const timeout = new AbortController();
    const timer = setTimeout(() => timeout.abort(), TIMEOUT_MS);
    try {
      const reply = await fetch(`${SERVICE}?${query}`, {
        headers: { Authorization: `Api-Key ${deploymentKey}` },
        signal: timeout.signal,
      });
      const variants = reply.ok ? await reply.json() : {};
      return { value: variants[name]?.key, payload: variants[name]?.payload };
    } catch {
      return { value: undefined, payload: undefined };
    } finally {
      clearTimeout(timer);
    }
  },
};
