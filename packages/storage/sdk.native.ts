import * as SecureStore from "expo-secure-store";

import type { SecretStore } from "./types";

// The encrypted store takes 2048 bytes a value: ASCII text has one byte a character, other
// text up to four. The rest is room for the head that goes before the first part.
const PART_LENGTH = { ascii: 2000, other: 500 };

interface Head {
  generation: string;
  parts: number;
  text: string;
}

const partKey = (key: string, generation: string, index: number) => `${key}.${generation}.${index}`;

async function readHead(key: string): Promise<Head | null> {
  const stored = await SecureStore.getItemAsync(key);
  const match = stored?.match(/^([ab])(\d+):([^]*)$/);
  return match ? { generation: match[1]!, parts: Number(match[2]), text: match[3]! } : null;
}

async function removeParts(key: string, head: Head | null) {
  for (let index = 1; head && index < head.parts; index++) {
    await SecureStore.deleteItemAsync(partKey(key, head.generation, index));
  }
}

// A reader must not meet the parts of a half-written value.
let queue: Promise<unknown> = Promise.resolve();
function inTurn<Result>(step: () => Promise<Result>): Promise<Result> {
  const result = queue.then(step);
  queue = result.catch(() => {});
  return result;
}

/** Long texts are split. The head is written last, so that a crash leaves the old text whole. */
export const secretStore: SecretStore = {
  getItem: (key) =>
    inTurn(async () => {
      const head = await readHead(key);
      if (!head) return null;
      let text = head.text;
      for (let index = 1; index < head.parts; index++) {
        const part = await SecureStore.getItemAsync(partKey(key, head.generation, index));
        if (part === null) return null;
        text += part;
      }
      return text;
    }),

  setItem: (key, text) =>
    inTurn(async () => {
      // What can't be decrypted any more may still be replaced.
      const previous = await readHead(key).catch(() => null);
      const generation = previous?.generation === "a" ? "b" : "a";
      const length = /^[\x00-\x7f]*$/.test(text) ? PART_LENGTH.ascii : PART_LENGTH.other;
      // With the u flag no character is cut in two.
      const parts = text.match(new RegExp(`[^]{1,${length}}`, "gu")) ?? [""];
      for (let index = 1; index < parts.length; index++) {
        await SecureStore.setItemAsync(partKey(key, generation, index), parts[index]!);
      }
      await SecureStore.setItemAsync(key, `${generation}${parts.length}:${parts[0]}`);
      await removeParts(key, previous);
    }),

  removeItem: (key) =>
    inTurn(async () => {
      const head = await readHead(key).catch(() => null);
      await SecureStore.deleteItemAsync(key);
      await removeParts(key, head);
    }),
};
