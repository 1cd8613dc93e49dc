export function notFalsy<Value>(
  value: Value | false | 0 | "" | null | undefined,
): value is Exclude<Value, false | 0 | "" | null | undefined> {
  return Boolean(value);
}
