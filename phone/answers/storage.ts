import { createHash, randomBytes, randomUUID, webcrypto } from "node:crypto";

import type { AnswerFor } from "./device";

const SECRET = "secret:";
type Done = (error: null, result?: unknown) => void;

export const answerStorage: AnswerFor = ({ storage }) => ({
  RNCAsyncStorage: {
    multiGet: (keys: string[], done: Done) =>
      done(
        null,
        keys.map((key) => [key, storage.get(key) ?? null]),
      ),
    multiSet(pairs: [string, string][], done: Done) {
      for (const [key, value] of pairs) storage.set(key, value);
      done(null);
    },
    multiRemove(keys: string[], done: Done) {
      for (const key of keys) storage.delete(key);
      done(null);
    },
    getAllKeys: (done: Done) =>
      done(
        null,
        [...storage.keys()].filter((key) => !key.startsWith(SECRET)),
      ),
  },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string) => storage.get(SECRET + key) ?? null,
    setValueWithKeyAsync: async (value: string, key: string) =>
      void storage.set(SECRET + key, value),
    deleteValueWithKeyAsync: async (key: string) => void storage.delete(SECRET + key),
  },
  RNGetRandomValues: { getRandomBase64: (size: number) => randomBytes(size).toString("base64") },
  ExpoCrypto: {
    randomUUID,
    digestStringAsync: async (algorithm: string, text: string) =>
      createHash(algorithm.replace("-", "")).update(text).digest("hex"),
    getRandomValues: (array: Uint8Array) => webcrypto.getRandomValues(array),
  },
});
