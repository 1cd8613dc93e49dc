import type { Stage } from "./stage";

const REQUEST_TIMEOUT = 30_000;

/** Carries a request there and its answer back, or doesn't. */
export async function overNetwork<Answer>(
  stage: Stage,
  name: string,
  ask: () => Promise<Answer> | Answer,
  longestRepeatMs = 5000,
) {
  const { random, chance, oneOf, sleep, say, tally, isNetworkBad } = stage;
  const there = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
  const back = random.integer(isNetworkBad && chance(10) ? 20_000 : 400);
  const fate =
    isNetworkBad && chance(25) ? oneOf(["request", "reply", "early", "again", "vain"]) : "fine";
  const lost = Object.assign(new Error("Network request failed"), {
    isUnderWay: fate === "early",
  });
  const loseReply = () => {
    tally.lostReplies++;
    say(`   the reply to ${name} is lost`);
    return lost;
  };

  if (fate === "request") {
    await sleep(there);
    throw lost;
  }
  if (fate === "early") {
    // The connection breaks while the back end is still at it.
    void sleep(there + random.integer(1500)).then(ask);
    await sleep(there);
    throw loseReply();
  }
  await sleep(there);
  if (fate === "again" || fate === "vain") {
    // Browsers send a request a second time when its connection breaks, and tell nobody.
    await ask();
    say(`   ${name} is sent again`);
    // By then the first may have been carried out to its end.
    await sleep(random.integer(chance(30) ? longestRepeatMs : 400));
  }
  const answer = await ask();
  await sleep(Math.min(back, REQUEST_TIMEOUT - there));
  if (fate === "reply" || fate === "vain" || there + back > REQUEST_TIMEOUT) throw loseReply();
  return answer;
}
