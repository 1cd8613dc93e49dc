export type Random = {
  /** From 0 up to, not including, `below`. */
  integer(below: number): number;
  text(length: number, alphabet?: string): string;
};

/** The same seed gives the same values in the same order. */
export function createRandom(seed: number): Random {
  let state = seed >>> 0;
  const integer = (below: number) => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return Math.floor((((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296) * below);
  };
  return {
    integer,
    text: (length, alphabet = "0123456789abcdefghijklmnopqrstuvwxyz") =>
      Array.from({ length }, () => alphabet[integer(alphabet.length)]).join(""),
  };
}
