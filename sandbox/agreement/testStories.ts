interface Outcome {
  log: string[];
  problems: string[];
  tally: object;
}

interface Options<Played> {
  /**
   * `CHANGE_STORIES=10000` plays more of the stories named "CHANGE", `CHANGE_STORY=123` prints one.
   */
  name: string;
  title: string;
  usually: number;
  /** How long a story may take on a busy machine. */
  msEach: number;
  play: (seed: number) => Promise<Played>;
  /** Fails if the stories never came to what they are meant to test. */
  check: (outcomes: Played[]) => void;
}

/** Plays random stories, each made from its number. If one fails, the error tells all of it. */
export function testStories<Played extends Outcome>(options: Options<Played>) {
  const { name, title, usually, msEach, play, check } = options;
  const single = Number(process.env[`${name}_STORY`] ?? 0);
  const count = Number(process.env[`${name}_STORIES`] ?? usually);

  async function playAll() {
    const outcomes: Played[] = [];
    for (let seed = single || 1; seed <= (single || count); seed++) {
      const outcome = await play(seed);
      const { log, problems } = outcome;
      if (single) console.log(log.join("\n"));
      if (problems.length > 0) {
        throw new Error([`Story ${seed}:`, ...log, "", ...problems].join("\n"));
      }
      outcomes.push(outcome);
    }
    if (!single) check(outcomes);
  }
  test(title, playAll, Math.max(120_000, count * msEach));
}

/** Checks that whatever the stories count happens more than `share` times in each, on average. */
export const happensOften = (share: number) => (outcomes: { tally: Record<string, number> }[]) => {
  const total: Record<string, number> = {};
  for (const { tally } of outcomes) {
    for (const [what, times] of Object.entries(tally)) total[what] = (total[what] ?? 0) + times;
  }
  for (const [what, times] of Object.entries(total)) {
    const isOften = times > outcomes.length * share;
    expect({ what, isOften }).toEqual({ what, isOften: true });
  }
};
