import { inTurn, TurnError } from "./inTurn";
import { sleep } from "./sleep";

test("steps of one name run in turn, and one that waits too long never runs", async () => {
  const log: string[] = [];
  const step = (name: string) => async () => {
    log.push(`${name} begins`);
    await sleep(60);
    log.push(`${name} ends`);
    if (name === "first") throw new Error(name);
  };
  const results = await Promise.allSettled([
    inTurn("pay", 1000, step("first")),
    inTurn("pay", 10, step("hasty")),
    inTurn("pay", 1000, step("second")),
  ]);
  expect(log).toEqual(["first begins", "first ends", "second begins", "second ends"]);
  expect(results).toMatchObject([
    { reason: new Error("first") },
    { reason: expect.any(TurnError) },
    { status: "fulfilled" },
  ]);
});
