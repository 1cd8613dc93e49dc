import { sleep } from "@tarvik/utils/sleep";

import { moves } from "./appMoves";

const PAUSES_MS = [5000, 15_000, 30_000, 60_000, 300_000];

let following: Promise<void> | undefined;

async function follow(onMoved?: () => void) {
  for (let tries = 0; (await moves.list()).length > 0; tries++) {
    if ((await moves.finish()).length > 0) onMoved?.();
    await sleep(PAUSES_MS[Math.min(tries, PAUSES_MS.length - 1)] as number);
  }
}

/** Until every booking that was moved can be found on this device again. */
export function followUpMoves(onMoved?: () => void) {
  following ??= follow(onMoved).finally(() => {
    following = undefined;
  });
  return following;
}
