import type { Stage } from "./stage";

const REQUEST_TIMEOUT = 30_000;

/** Carries a request to the back end and its answer back. Either may get lost. */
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
    // The connection breaks before the back end has carried out the request.
    void sleep(there + random.integer(1500)).then(ask);
    await sleep(there);
    throw loseReply();
  }
  await sleep(there);
  if (fate === "again" || fate === "vain") {
    // If a connection breaks, browsers may silently send the request again.
    await ask();
    say(`   ${name} is sent again`);
    // Meanwhile, the back end may have finished with the first request.
    await sleep(random.integer(chance(30) ? longestRepeatMs : 400));
  }
  const answer = await ask();
  await sleep(Math.min(back, REQUEST_TIMEOUT - there));
  if (fate === "reply" || fate === "vain" || there + back > REQUEST_TIMEOUT) throw loseReply();
  return answer;
}
