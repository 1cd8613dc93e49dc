import { askDoor } from "./askDoor";

const refusal = new Error("door_stuck");
const lost = new Error("Network request failed");
const never = () => new Promise<never>(() => {});
const fail = (error: Error) => () => Promise.reject(error);
const reads = (...answers: (boolean | Error)[]) =>
  jest.fn(async () => {
    const next = answers.shift() ?? false;
    if (next instanceof Error) throw next;
    return next;
  });

test.each([
  ["a reply, and the door has opened", async () => ({}), reads(false, true), { kind: "done" }],
  ["a reply, but the door is as before", async () => ({}), reads(), { kind: "unanswered" }],
  ["a reply where the status can't tell", async () => ({}), undefined, { kind: "done" }],
  ["a refusal is an answer", fail(refusal), reads(), { kind: "refused", error: refusal }],
  ["refused, for it has opened already", fail(refusal), reads(true), { kind: "done" }],
  ["no reply, but the door has opened", never, reads(false, lost, true), { kind: "done" }],
  ["a lost reply, and the door has opened", fail(lost), reads(false, true), { kind: "done" }],
  ["a lost reply, and the door as before", fail(lost), reads(), { kind: "unanswered" }],
  ["a lost reply where the status can't tell", fail(lost), undefined, { kind: "unanswered" }],
])("%s", async (_, reply, hasDone, expected) => {
  const send = jest.fn(reply);
  const wait = () => new Promise<void>((resolve) => setTimeout(resolve, 0));
  const isRefusal = (error: unknown) => error === refusal;
  expect(await askDoor({ send, hasDone, isRefusal, wait })).toEqual(expected);
  expect(send).toHaveBeenCalledTimes(1);
});
