import { sleep } from "@tarvik/utils/sleep";

import { moves } from "./appMoves";
import { readKept, useOpenMoves } from "./openMoves";

const PAUSES_MS = [5000, 15_000, 30_000, 60_000, 300_000];

let seeking: Promise<void> | undefined;
let following: Promise<void> | undefined;

const listOpenIds = async () => (await moves.list()).map(({ reservationId }) => reservationId);

async function seek() {
  const openIds = await listOpenIds();
  useOpenMoves.setState({ openIds, isSeeking: openIds.length > 0 });
  if (openIds.length === 0) return;
  const moved = await moves.finish();
  const news = moved.map(({ reservation: { id, currency }, back }) => ({
    newId: id,
    back,
    currency,
  }));
  const left = await listOpenIds();
  const { movedTo } = await readKept();
  useOpenMoves.setState(({ found }) => ({
    openIds: left,
    isSeeking: false,
    movedTo,
    found: news.length > 0 ? news : found,
  }));
}

function seekOnce() {
  seeking ??= seek().finally(() => {
    seeking = undefined;
  });
  return seeking;
}

async function follow() {
  for (let tries = 0; ; tries++) {
    await seekOnce();
    if (!useOpenMoves.getState().openIds?.length) return;
    await sleep(PAUSES_MS[Math.min(tries, PAUSES_MS.length - 1)] as number);
  }
}

/**
 * Asks the back end where moved bookings are, until this device knows all of them. The promise
 * resolves after the first round.
 */
export function followUpMoves() {
  const first = seekOnce();
  following ??= follow().finally(() => {
    following = undefined;
  });
  return first;
}
