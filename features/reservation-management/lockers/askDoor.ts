/**
 * Why a door is opened. "store": to put the bags in. "visit": to get something, while the bags
 * stay. "empty": to take all bags out, which ends the stay at this door.
 */
export type DoorPurpose = "store" | "visit" | "empty";

/** The status that the booking gives a door once it has opened. A mere visit doesn't change it. */
export const STATUS_AFTER = {
  store: "CHECKED_IN",
  visit: undefined,
  empty: "CHECKED_OUT",
} as const;

/** "unanswered": nobody knows whether the door has opened. */
export type DoorAnswer =
  { kind: "done" } | { kind: "refused"; error: unknown } | { kind: "unanswered" };

interface Question {
  send: () => Promise<unknown>;
  /**
   * Reads in the booking whether the door has opened. Absent for a visit, which the booking doesn't
   * show.
   */
  hasDone?: () => Promise<boolean>;
  isRefusal: (error: unknown) => boolean;
  wait: (ms: number) => Promise<void>;
}

const PAUSE_MS = 3000;

/**
 * Asks the back end once to open a door. The booking may show that it has opened before the reply
 * comes, or although the reply was lost. If the reply says that it has opened, the booking must
 * show it, too.
 */
export async function askDoor({ send, hasDone, isRefusal, wait }: Question): Promise<DoorAnswer> {
  let isAnswered = false;
  const check = async () => {
    try {
      return (await hasDone?.()) ?? false;
    } catch {
      return false;
    }
  };

  const reply = send()
    .then(
      (): DoorAnswer => ({ kind: hasDone ? "unanswered" : "done" }),
      (error: unknown): DoorAnswer =>
        isRefusal(error) ? { kind: "refused", error } : { kind: "unanswered" },
    )
    .finally(() => (isAnswered = true));

  const watch = async (): Promise<DoorAnswer> => {
    while (hasDone) {
      await wait(PAUSE_MS);
      if (isAnswered) break;
      if (await check()) return { kind: "done" };
    }
    return reply;
  };

  const answer = await Promise.race([reply, watch()]);
  if (answer.kind === "done" || !hasDone) return answer;
  if (await check()) return { kind: "done" };
  // After a broken connection, browsers may send a request twice, and the door refuses the second
  // one. The booking, read above, would show that the door has opened: as it doesn't, the refusal
  // is real.
  if (answer.kind === "refused") return answer;
  await wait(PAUSE_MS);
  return (await check()) ? { kind: "done" } : answer;
}
