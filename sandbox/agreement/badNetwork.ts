import { LostRequestError } from "@tarvik/utils/getQueryErrorMessage";

import type { Story } from "./story";

/**
 * What becomes of a request. "late": the connection breaks, but the request arrives all the same.
 * "twice": the connection breaks, and the browser silently sends the request again. "twice in
 * vain": the reply to the second one is lost, too.
 */
export type Fate = "fine" | "request lost" | "reply lost" | "late" | "twice" | "twice in vain";

interface Trip<Answer> {
  /** The request's name, for the log. */
  name: string;
  fate: Fate;
  ask: () => Answer | Promise<Answer>;
  /** These functions tell how many milliseconds each part of the trip takes, when it begins. */
  there: () => number;
  back: () => number;
  /** How long after the break a late request arrives. */
  lateBy?: () => number;
  /** How long the app waits for the reply to a late request. If absent, it notices the break. */
  patienceMs?: number;
  /** How soon the browser sends the request again. If absent, it does so at once. */
  pause?: () => number;
  /** Called for each of these, so that a story can count them. */
  onTrouble?: (trouble: "late" | "sent again" | "reply lost") => void;
}

/** Carries a request to the back end and its answer back, as far as the network lets it. */
export async function overBadNetwork<Answer>({ sleep, say }: Story, trip: Trip<Answer>) {
  const { name, fate, ask, there, back, lateBy, patienceMs, pause, onTrouble } = trip;
  const lost = Object.assign(new LostRequestError("Network request failed"), {
    isUnderWay: fate === "late",
  });

  await sleep(there());
  if (fate === "request lost") throw lost;
  if (fate === "late") {
    void sleep(lateBy?.() ?? 0).then(ask);
    say(`   ${name} will arrive late`);
    onTrouble?.("late");
    if (patienceMs) await sleep(patienceMs);
    throw lost;
  }
  if (fate === "twice" || fate === "twice in vain") {
    await ask();
    say(`   ${name} is sent again`);
    onTrouble?.("sent again");
    // Meanwhile, the back end may have finished with the first request.
    if (pause) await sleep(pause());
  }
  const answer = await ask();
  await sleep(back());
  if (fate === "reply lost" || fate === "twice in vain") {
    say(`   the reply to ${name} is lost`);
    onTrouble?.("reply lost");
    throw lost;
  }
  return answer;
}
