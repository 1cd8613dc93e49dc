/**
 * Makes random-looking choices that a seed text can repeat. `createDice` hashes the seed into a
 * 32-bit state, which every `roll()` moves on, and the other methods draw from that same state. So
 * an added, dropped or reordered call changes the results of later ones.
 */
export type Dice = {
  /** A number from 0 up to, but not including, 1. */
  roll(): number;
  /** A whole number from `lowest` to `highest`, both included. */
  between(lowest: number, highest: number): number;
  chance(probability: number): boolean;
  pick<Item>(items: readonly Item[]): Item;
  /** `[weight, item]` pairs. */
  pickWeighted<Item>(items: readonly (readonly [number, Item])[]): Item;
};

function hash(text: string): number {
  let value = 0x811c9dc5;
  for (let index = 0; index < text.length; index++) {
    value = Math.imul(value ^ text.charCodeAt(index), 0x01000193);
  }
  value ^= value >>> 16;
  value = Math.imul(value, 0x85ebca6b);
  return (value ^ (value >>> 13)) >>> 0;
}

/** The same seed always gives the same numbers. */
export function createDice(seed: string): Dice {
  let state = hash(seed);
  const roll = () => {
    state = (state + 0x9e3779b9) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 16), 0x21f0aaad);
    mixed = Math.imul(mixed ^ (mixed >>> 15), 0x735a2d97);
    return ((mixed ^ (mixed >>> 15)) >>> 0) / 4_294_967_296;
  };
  const pick = <Item>(items: readonly Item[]): Item => {
    if (items.length === 0) throw new RangeError("Nothing to pick from");
    return items[Math.floor(roll() * items.length)] as Item;
  };
  return {
    roll,
    between: (lowest, highest) => lowest + Math.floor(roll() * (highest - lowest + 1)),
    chance: (probability) => roll() < probability,
    pick,
    pickWeighted(items) {
      // With weights 1 and 3, a roll of 0.5 gives 2, then 1, then -2, so the second item is
      // picked.
      let left = roll() * items.reduce((sum, [weight]) => sum + weight, 0);
      for (const [weight, item] of items) {
        left -= weight;
        if (left < 0) return item;
      }
      // Reached if all weights are zero. An empty list also gets here, and makes `pick` throw.
      return pick(items)[1];
    },
  };
}
