import { createReviewSaver, type ReviewChoice } from "./reviewSaver";

/** A back end that answers when told to. */
function play(saved: ReviewChoice = {}) {
  const requests: { choice: ReviewChoice; answer: () => void; fail: () => void }[] = [];
  const onSaved = jest.fn();
  const saver = createReviewSaver<void>({
    saved,
    onSaved,
    save: (choice) =>
      new Promise((resolve, reject) =>
        requests.push({ choice, answer: resolve, fail: () => reject(new Error("lost")) }),
      ),
  });
  return { saver, requests, onSaved, sent: () => requests.map(({ choice }) => choice) };
}

const settle = () => jest.advanceTimersByTimeAsync(0);
const wait = () => jest.advanceTimersByTimeAsync(100);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it("makes one request of several quick taps, and none without stars or a change", async () => {
  const { saver, sent } = play({ rating: 3, reasons: ["OTHER"], feedback: null });
  saver.saveSoon({ rating: 3, reasons: ["OTHER"], feedback: "" });
  saver.saveSoon({ reasons: ["OTHER"] });
  await wait();
  expect(sent()).toEqual([]);
  saver.saveSoon({ rating: 4 });
  saver.saveSoon({ rating: 5 });
  await wait();
  expect(sent()).toEqual([{ rating: 5 }]);
});

it("sends the newest choice only after the reply to the one before", async () => {
  const { saver, requests, sent, onSaved } = play();
  saver.saveSoon({ rating: 2 });
  await wait();
  saver.saveSoon({ rating: 3 });
  await wait();
  saver.saveSoon({ rating: 4 });
  await wait();
  expect(sent()).toEqual([{ rating: 2 }]);
  requests[0]?.answer();
  await settle();
  expect(sent()).toEqual([{ rating: 2 }, { rating: 4 }]);
  requests[1]?.answer();
  await settle();
  saver.saveSoon({ rating: 4 });
  await wait();
  expect(onSaved).toHaveBeenCalledTimes(2);
  expect(requests).toHaveLength(2);
});

it("sends an unchanged choice again if a request with another one was lost", async () => {
  const { saver, requests, sent } = play({ rating: 5 });
  saver.saveSoon({ rating: 1 });
  await wait();
  requests[0]?.fail();
  await settle();
  // The request may have been saved although its reply was lost, so the back end may have one star.
  saver.saveSoon({ rating: 5 });
  await wait();
  expect(sent()).toEqual([{ rating: 1 }, { rating: 5 }]);
});

it("finish() sends a waiting choice at once, and fails only after a second try", async () => {
  const { saver, requests } = play();
  saver.saveSoon({ rating: 4 });
  const finished = saver.finish().then(
    () => "saved",
    () => "failed",
  );
  await settle();
  requests[0]?.fail();
  await settle();
  expect(requests).toHaveLength(2);
  requests[1]?.fail();
  expect(await finished).toBe("failed");
  await wait();
  expect(requests).toHaveLength(2);
});
