import { test } from "./fixtures";
import { TABLET } from "./kioskTablet";
import { booking } from "./people/booking";
import { browsing } from "./people/browsing";
import { companions } from "./people/companions";
import { kiosk } from "./people/kiosk";
import { owning } from "./people/owning";
import { playPerson } from "./people/person";
import { planning } from "./people/planning";

// Random people, each made of a number. "npm run people" meets more of them; a story that fails
// names its number and plays again by it.

// Where nobody is asked about cookies first.
test.use({ timezoneId: "America/New_York" });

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
    // Another one takes a while between reading and booking.
    play(seed, [planning]);
  } else if (seed % 10 === 4) {
    // Another one shares the device with friends.
    play(seed, [companions]);
  } else {
    // One in three has a booking already.
    play(seed, [browsing, seed % 3 === 0 ? owning : booking]);
  }
}

function play(seed: number, habits: Parameters<typeof playPerson>[2]) {
  test(`person ${seed}`, async ({ context, sandbox }) => {
    test.setTimeout(300_000);
    await playPerson(seed, { browser: context, sandbox }, habits);
  });
}
