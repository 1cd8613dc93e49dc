interface Named {
  name?: string | null;
}

/** Puts a list of stores in the order of the alphabet. */
export function sortByStoreName(one: Named, other: Named) {
  return (one.name ?? "").localeCompare(other.name ?? "");
}
