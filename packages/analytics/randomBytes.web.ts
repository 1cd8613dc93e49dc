export const getRandomBytes = (count: number) =>
  globalThis.crypto.getRandomValues(new Uint8Array(count));
