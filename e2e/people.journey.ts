import { test } from "./fixtures";
import { TABLET } from "./kioskTablet";
import { booking } from "./people/booking";
import { browsing } from "./people/browsing";
import { companions } from "./people/companions";
import { continuing } from "./people/continuing";
import { kiosk } from "./people/kiosk";
import { owning } from "./people/owning";
import { playPerson } from "./people/person";
import { planning } from "./people/planning";

// Random people use the app. Everything that a person does follows from a number. If a story fails,
// "npm run people" can play it again by that number.

const first = Number(process.env.PERSON || 1);
const count = Number(process.env.PEOPLE || 3);

for (let seed = first; seed < first + count; seed++) {
  // One in ten stands at a store's tablet.
  if (seed % 10 === 0) {
    test.describe(() => {
      test.use(TABLET);
      play(seed, [kiosk]);
    });
  } else if (seed % 10 === 2) {
    // One in ten takes a while between reading and booking.
    play(seed, [planning]);
  } else if (seed % 10 === 4) {
    // One in ten shares the device with friends.
    play(seed, [companions]);
  } else if (seed % 10 === 6) {
    // One in ten is interrupted whenever the bank asks.
    play(seed, [continuing]);
  } else {
    // Of the others, one in three has a booking already.
    play(seed, [browsing, seed % 3 === 0 ? owning : booking]);
  }
}

function play(seed: number, habits: Parameters<typeof playPerson>[2]) {
  test(`person ${seed}`, async ({ context, sandbox }) => {
    test.setTimeout(300_000);
    await playPerson(seed, { browser: context, sandbox }, habits);
  });
}
