import { type KioskOutcome, playKiosk } from "./kioskStory";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Fifty guests in a row at one tablet, who leave at any moment and come back.
// KIOSK_STORIES=5000 plays more rounds, KIOSK_STORY=123 prints a single one.

const single = Number(process.env.KIOSK_STORY ?? 0);
const count = Number(process.env.KIOSK_STORIES ?? 100);

test(
  "one wish is one charge, and nobody pays for somebody else",
  async () => {
    const total: Partial<KioskOutcome["tally"]> = {};
    for (let seed = single || 1; seed <= (single || count); seed++) {
      const { log, problems, tally } = await playKiosk(seed);
      if (single) console.log(log.join("\n"));
      if (problems.length > 0) {
        throw new Error([`Story ${seed}:`, ...log, "", ...problems].join("\n"));
      }
      for (const [name, number] of Object.entries(tally) as [keyof typeof tally, number][])
        total[name] = (total[name] ?? 0) + number;
    }
    if (single) return;
    // The rounds must be about something: all of this does happen in them.
    for (const [name, number] of Object.entries(total)) {
      expect({ name, isOften: number > count }).toEqual({ name, isOften: true });
    }
  },
  Math.max(60_000, count * 1000),
);
