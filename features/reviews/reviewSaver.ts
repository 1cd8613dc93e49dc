import type { ReviewReason } from "@/api/enums";
import { nop } from "@tarvik/utils/nop";

/** What customers decide about a review. Typed words belong to it only once they are submitted. */
export interface ReviewChoice {
  rating?: number | null;
  reasons?: readonly (ReviewReason | null)[] | null;
  feedback?: string | null;
}

interface Options<Reply> {
  /** As the back end has it. */
  saved: ReviewChoice;
  save: (choice: ReviewChoice) => Promise<Reply>;
  onSaved: (choice: ReviewChoice, reply: Reply) => void;
}

const PAUSE_MS = 100;

/**
 * Brings the last choice to the back end. One request is under way at a time, so that no old
 * choice can arrive after a newer one, and nothing that is saved already is sent.
 */
export function createReviewSaver<Reply>({ saved, save, onSaved }: Options<Reply>) {
  let wanted = saved;
  // Nothing, while nobody can tell what the back end has.
  let known: ReviewChoice | null = saved;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let running: Promise<void> | null = null;

  const isDue = () => typeof wanted.rating === "number" && !(known && isSameChoice(known, wanted));

  async function run() {
    while (isDue()) {
      const choice = wanted;
      known = null;
      try {
        const reply = await save(choice);
        known = choice;
        onSaved(choice, reply);
      } catch (error) {
        // A newer choice is worth another request; the same one would only fail again.
        if (wanted === choice) throw error;
      }
    }
  }

  function saveNow() {
    clearTimeout(timer);
    running ??= run().finally(() => {
      running = null;
    });
    return running;
  }

  return {
    /** Saves soon: several taps make one request. */
    saveSoon(choice: ReviewChoice) {
      if (!isSameChoice(wanted, choice)) wanted = choice;
      clearTimeout(timer);
      if (isDue()) timer = setTimeout(() => saveNow().catch(nop), PAUSE_MS);
    },
    /** Resolves when this choice is saved. */
    save(choice: ReviewChoice) {
      if (!isSameChoice(wanted, choice)) wanted = choice;
      return saveNow();
    },
    /** Nobody will press again: what failed gets one more try. */
    finish: () => saveNow().catch(saveNow),
  };
}

const listOf = ({ reasons }: ReviewChoice) => JSON.stringify([...(reasons ?? [])].sort());

export const isSameChoice = (one: ReviewChoice, other: ReviewChoice) =>
  (one.rating ?? null) === (other.rating ?? null) &&
  (one.feedback || null) === (other.feedback || null) &&
  listOf(one) === listOf(other);
