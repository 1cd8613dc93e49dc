import { getNickname, getReservationID, getSendbirdID, luggageStorageChatID } from "./identity";
import { mergeMessages } from "./mergeMessages";
import type { ChatMessage } from "./types";
import { sortUnsent } from "./useUnsentMessages";

const message = (key: string, sentAt: number, state: ChatMessage["state"] = "sent") =>
  ({ key, sentAt, state }) as ChatMessage;

test("a message that arrived counts, whatever its sender heard of it", () => {
  const arrived = [message("b", 20), message("a", 10)];
  const unsent = [message("b", 15, "failed"), message("c", 5, "sending")];
  const merged = mergeMessages(arrived, unsent).map(({ key, state }) => `${key} ${state}`);
  expect(merged).toEqual(["a sent", "b sent", "c sending"]);
});

test("of what was written before, only what never arrived comes back", () => {
  const earlier = [
    { key: "a", text: "Can I come at seven?" },
    { key: "b", text: "Or at eight?" },
    { key: "file", text: "" },
  ];
  const messages = [
    { ...message("a", 10), text: "Can I come at seven?" },
    { ...message("c", 20, "failed"), text: "Hello?" },
    { ...message("d", 30, "sending"), text: "" },
  ];
  expect(sortUnsent(earlier, messages)).toEqual({
    left: [
      { key: "b", text: "Or at eight?" },
      { key: "file", text: "" },
    ],
    open: [
      { key: "c", text: "Hello?" },
      { key: "d", text: "" },
    ],
  });
});

test.each([
  [{ firstName: "Ada", lastName: null }, "Ada"],
  [{ firstName: "Ada", lastName: "Quill" }, "Ada Quill"],
  [{ firstName: "", lastName: "", phone: "+12025550143" }, ""],
])("the store sees %j as %j", (user, name) => {
  expect(getNickname(user)).toBe(name);
});

test("channels and users are named after their ids, and without one not at all", () => {
  expect([luggageStorageChatID("r1"), luggageStorageChatID("")]).toEqual([
    "luggage_reservation_r1",
    "",
  ]);
  expect([getSendbirdID("u1"), getSendbirdID(undefined)]).toEqual(["user-u1", ""]);
  expect(["luggage_reservation_r1", "r1", "luggage_reservation_"].map(getReservationID)).toEqual([
    "r1",
    "r1",
    "",
  ]);
});
