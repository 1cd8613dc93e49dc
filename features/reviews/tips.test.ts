import { createTips, getTipAmounts, isTipText, type Tips, toTipAmount } from "./tips";

test.each([
  ["EUR", 0, [100, 300, 400, 500]],
  ["USD", 2350, [100, 200, 300, 400]],
  ["CHF", 2350, [118, 235, 353, 470]],
  // Yen have no decimals: 5 % of 1,230 are 62 and not 61.50.
  ["JPY", 123_000, [6200, 12_300, 18_500, 24_600]],
  ["CHF", 0, []],
])("offers tips in %s for %d", (currency, base, amounts) =>
  expect(getTipAmounts(currency, base)).toEqual(amounts),
);

test.each([
  ["EUR", "12.5", true, 1250],
  ["EUR", "0,5", true, 50],
  ["EUR", "50", true, 5000],
  ["EUR", "１２．５", true, 1250],
  ["EUR", "50.01", false, 5001],
  ["EUR", "1.234", false, 123],
  ["EUR", "1.2.3", false, 0],
  ["EUR", "-5", false, -500],
  ["EUR", "", true, 0],
  ["EUR", ".", true, 0],
  ["JPY", "12.5", false, 1250],
  ["JPY", "12345", true, 1_234_500],
  ["JPY", "123456", false, 12_345_600],
])("in %s the text %p is taken: %p, as %d", (currency, text, isTaken, amount) => {
  expect(isTipText(text, currency, getTipAmounts(currency, 0))).toBe(isTaken);
  if (isTaken) expect(toTipAmount(text)).toBe(amount);
});

// People press at random in two tabs that share one storage, and replies are refused or get lost.
it("never charges a booking twice, nor anything but the amount on the button", async () => {
  const tally = { accepted: 0, earlier: 0, refused: 0, unknown: 0 };
  for (let seed = 1; seed <= 3000; seed++) {
    const dice = createDice(seed);
    const { change } = createNotes();
    const ledger: number[] = [];
    const ends: Promise<unknown>[] = [];
    const start = (run: string) =>
      createTips({ run, change, isRefusal: (error) => error === "refused" });
    const tabs = [start("a"), start("b")];
    let accepted = 0;

    for (let press = 0; press < 6; press++) {
      if (dice(5) === 0) tabs[dice(2)] = start(`restart ${press}`);
      const amount = 100 + dice(5) * 100;
      const fate = ["accepted", "accepted", "status", "refused", "lost request", "lost reply"][
        dice(6)
      ];
      const send = async () => {
        for (let step = dice(4); step > 0; step--) await null;
        if (fate === "refused") throw fate;
        if (fate === "status") return "card_declined";
        if (fate !== "lost request") ledger.push(amount);
        if (fate !== "accepted") throw new Error("No answer");
        return "success";
      };
      const pressed = tabs[dice(2)]!.tip("booking", amount, send).then((result) => {
        tally[result]++;
        if (result !== "accepted") return;
        accepted = amount;
      });
      ends.push(pressed);
      // Some people wait for the reply, others press again at once.
      if (dice(2)) await pressed;
    }
    await Promise.all(ends);
    expect({ seed, charges: Math.min(ledger.length, 2) }).not.toEqual({ seed, charges: 2 });
    if (accepted) expect({ seed, ledger }).toEqual({ seed, ledger: [accepted] });
  }
  for (const count of Object.values(tally)) expect(count).toBeGreaterThan(300);
});

it("believes the back end that another device has already sent a tip", async () => {
  const notes = createNotes();
  const { tip } = createTips({ run: "a", change: notes.change, isRefusal: () => false });
  expect(await tip("booking", 300, async () => "already_tipped")).toBe("earlier");
  expect(notes.read().booking).toMatchObject({ status: "accepted", amount: 0 });
});

/** Stands for the device's storage, which all tabs share. */
function createNotes() {
  let tips: Tips = {};
  return {
    read: () => tips,
    change: async (edit: (tips: Tips) => Tips) => {
      await null;
      return (tips = edit(tips));
    },
  };
}

function createDice(seed: number) {
  let state = seed * 2_654_435_761;
  return (sides: number) => {
    state = (Math.imul(state ^ (state >>> 15), 2_246_822_519) + 0x9e3779b9) >>> 0;
    return ((state ^ (state >>> 13)) >>> 0) % sides;
  };
}
