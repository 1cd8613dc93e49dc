/** "store": the first opening. "visit": the bags stay. "empty": the stay ends at this door. */
export type DoorPurpose = "store" | "visit" | "empty";

/** How the booking shows that a door has opened; of a mere visit it shows nothing. */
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
  /** Whether the booking says that the door did it; absent where its status can't tell. */
  hasDone?: () => Promise<boolean>;
  isRefusal: (error: unknown) => boolean;
  wait: (ms: number) => Promise<void>;
}

const PAUSE_MS = 3000;

/**
 * Asks once. The door may tell before the reply does, or in place of a lost one; it also has the
 * last word where the reply claims that it has opened.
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
  // Browsers send again what a broken connection took with it: the door refuses the second time.
  if (answer.kind === "refused") return answer;
  await wait(PAUSE_MS);
  return (await check()) ? { kind: "done" } : answer;
}
