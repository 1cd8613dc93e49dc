import { renderHook, waitFor } from "@testing-library/react-native";

import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { getNickname, getReservationID, getSendbirdID, luggageStorageChatID } from "./identity";
import { mergeMessages } from "./mergeMessages";
import type { ChatMessage } from "./types";
import { sortUnsent, useUnsentMessages } from "./useUnsentMessages";

const message = (key: string, sentAt: number, state: ChatMessage["state"] = "sent") =>
  ({ key, sentAt, state }) as ChatMessage;

test("a message that arrived is shown as sent, even if sending it seemed to fail", () => {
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

/** Opens a conversation, in which messages can then fail or arrive. */
async function openChat(channel: string) {
  const chat = renderHook((messages: ChatMessage[]) => useUnsentMessages(channel, messages), {
    initialProps: [],
  });
  await waitFor(() => expect(chat.result.current.draft).toBeDefined());
  return chat;
}

test("conversations and tabs keep each other's unsent texts", async () => {
  const written = (text: string, state: ChatMessage["state"]) => [
    { ...message(text, 1, state), text },
  ];
  const stored = () => Persistency.getItem(PersistencyKeys.UNSENT_MESSAGES);
  const chats = [await openChat("one"), await openChat("one"), await openChat("two")];
  chats.forEach((chat, index) => chat.rerender(written(`Text ${index}`, "failed")));
  await waitFor(async () => expect(await stored()).toMatch(/Text 0.*Text 1.*Text 2/));
  chats.forEach((chat) => chat.unmount());

  const one = await openChat("one");
  expect(one.result.current.draft).toBe("Text 0\nText 1");
  expect((await openChat("two")).result.current.draft).toBe("Text 2");

  one.rerender(written("Text 0", "sent"));
  await waitFor(async () =>
    expect(JSON.parse((await stored())!)).toEqual({
      one: [{ key: "Text 1", text: "Text 1" }],
      two: [{ key: "Text 2", text: "Text 2" }],
    }),
  );
});

test.each([
  [{ firstName: "Ada", lastName: null }, "Ada"],
  [{ firstName: "Ada", lastName: "Quill" }, "Ada Quill"],
  [{ firstName: "", lastName: "", phone: "+12025550143" }, ""],
])("the store sees %j as %j", (user, name) => {
  expect(getNickname(user)).toBe(name);
});

test("without an id, the names of channels and users are empty", () => {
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
