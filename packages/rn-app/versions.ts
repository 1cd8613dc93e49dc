const semanticVersion =
  /^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)(?:-((?:0|[1-9]\d*|\d*[a-z-][\da-z-]*)(?:\.(?:0|[1-9]\d*|\d*[a-z-][\da-z-]*))*))?(?:\+[\da-z-]+(?:\.[\da-z-]+)*)?$/i;

function parse(version: string | null | undefined) {
  const match = semanticVersion.exec(version ?? "");
  if (!match) return undefined;
  return { numbers: match.slice(1, 4).map(Number), preRelease: match[4]?.split(".") ?? [] };
}

function compareIdentifiers(a: string | undefined, b: string | undefined) {
  if (a === undefined || b === undefined) return a === b ? 0 : a === undefined ? -1 : 1;
  const isNumber = [a, b].map((part) => /^\d+$/.test(part));
  if (isNumber[0] && isNumber[1]) return Number(a) - Number(b);
  if (isNumber[0] !== isNumber[1]) return isNumber[0] ? -1 : 1;
  return a === b ? 0 : a < b ? -1 : 1;
}

/** Whether version `a` is newer than `b`. If one of them is missing or malformed, it isn't. */
export function isVersionGt(a: string | null | undefined, b: string | null | undefined) {
  const [left, right] = [parse(a), parse(b)];
  if (!left || !right) return false;
  for (let index = 0; index < 3; index += 1) {
    const difference = (left.numbers[index] ?? 0) - (right.numbers[index] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  // A pre-release is older than its release.
  if (!left.preRelease.length || !right.preRelease.length) {
    return !left.preRelease.length && right.preRelease.length > 0;
  }
  const length = Math.max(left.preRelease.length, right.preRelease.length);
  for (let index = 0; index < length; index += 1) {
    const order = compareIdentifiers(left.preRelease[index], right.preRelease[index]);
    if (order !== 0) return order > 0;
  }
  return false;
}

/** Finds the app's version in the text of its store page, whose layout has changed before. */
export function readStoreVersion(page: string) {
  const match =
    /Current Version.+?>([\d.-]+)<\/span>/.exec(page) ?? /\[\[\["([\d.-]+?)"\]\]/.exec(page);
  return match?.[1]?.trim() ?? null;
}
