import { createStandIn } from "./standIn";
import { hasSupport } from "./support";
import type { Messenger } from "./types";

/** Replaces the messenger in builds that have none: it shows people the address to write to. */
export function createMailbox(): Messenger {
  const { show, log: _, ...others } = createStandIn();
  return {
    ...others,
    async show(view) {
      if (!hasSupport()) throw new Error("This build names no way to reach the support team.");
      await show(view);
    },
  };
}
