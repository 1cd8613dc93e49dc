import type { ChatMessage } from "@tarvik/chat/types";

import { getTranslationTargets, joinDrafts, splitAtLinks, toRows } from "./chatRules";

const at = (time: string, changes: Partial<ChatMessage> & { from?: string } = {}): ChatMessage => {
  const { from = "shop", ...rest } = changes;
  return {
    key: time,
    state: "sent",
    sender: { id: from, name: from },
    sentAt: new Date(`2026-03-${time}`).getTime(),
    isEdited: false,
    text: "",
    translations: {},
    ...rest,
  };
};

test("messages of one sender within a minute are grouped, and each day has its date", () => {
  const rows = toRows(
    [
      at("01T23:59:10"),
      at("01T23:59:50"),
      at("02T00:00:05"),
      at("02T00:00:10", { from: "me" }),
      at("02T00:00:20", { from: "me", state: "failed" }),
    ],
    "me",
  );
  const marks = rows.map(({ isOwn, startsDay, isFirstOfGroup, isLastOfGroup }) =>
    [isOwn && "own", startsDay && "day", isFirstOfGroup && "first", isLastOfGroup && "last"]
      .filter(Boolean)
      .join(" "),
  );
  expect(marks).toEqual([
    "day first",
    "last",
    "day first last",
    "own first last",
    "own first last",
  ]);
});

test.each([
  [true, "de", "fr-FR", ["fr"]],
  [true, "fr", "fr-FR", []],
  [true, "de", null, ["en"]],
  [true, "en", undefined, []],
  [false, "de", "fr-FR", []],
])("with the setting %s, %s writes to %s for %j", (isOn, language, storeLocale, targets) => {
  expect(getTranslationTargets({ isOn, language, storeLocale })).toEqual(targets);
});

test.each([
  ["", "Can I", "Can I"],
  ["Hello?", undefined, "Hello?"],
  ["Hello?", "Can I", "Hello?\nCan I"],
  ["Hello?", "Hello? Can I", "Hello? Can I"],
])("with %j never arrived and %j typed since, the field holds %j", (unsent, typed, text) => {
  expect(joinDrafts(unsent, typed)).toBe(text);
});

test.each([
  ["At the corner", ["At the corner"]],
  ["See https://maps.app.goo.gl/x?y=1.", ["See ", "https://maps.app.goo.gl/x?y=1", "."]],
  [
    "(http://a.example/b) or https://c.example",
    ["(", "http://a.example/b", ") or ", "https://c.example", ""],
  ],
  ["地図https://a.example/bです", ["地図", "https://a.example/b", "です"]],
  ["javascript:alert(1) https://", ["javascript:alert(1) https://"]],
])("finds the links in %j", (text, pieces) => {
  expect(splitAtLinks(text)).toEqual(pieces);
});
