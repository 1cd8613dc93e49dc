import { type Fate, overBadNetwork } from "../badNetwork";
import type { Stage } from "./stage";

const REQUEST_TIMEOUT = 30_000;

/** What becomes of a request if its reply doesn't arrive before the app gives up. */
const TOO_SLOW: Partial<Record<Fate, Fate>> = { fine: "reply lost", twice: "twice in vain" };

/** Carries a request to the back end and its answer back. Either may get lost, or take long. */
export function overNetwork<Answer>(
  stage: Stage,
  name: string,
  ask: () => Promise<Answer> | Answer,
  longestRepeatMs = 5000,
) {
  const { random, chance, oneOf, tally, isNetworkBad } = stage;
  const there = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
  const back = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
  const fates = ["request lost", "reply lost", "late", "twice", "twice in vain"] as const;
  const fate: Fate = isNetworkBad && chance(25) ? oneOf(fates) : "fine";
  const lateBy = fate === "late" ? random.integer(1500) : 0;
  return overBadNetwork(stage, {
    name,
    fate: (there + back > REQUEST_TIMEOUT && TOO_SLOW[fate]) || fate,
    ask,
    there: () => there,
    back: () => Math.min(back, REQUEST_TIMEOUT - there),
    lateBy: () => lateBy,
    pause: () => random.integer(chance(30) ? longestRepeatMs : 400),
    onTrouble(trouble) {
      if (trouble !== "sent again") tally.lostReplies++;
    },
  });
}
