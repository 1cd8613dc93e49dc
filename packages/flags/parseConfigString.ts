/** Reads a remote setting that holds JSON. */
export function parseConfigString<Value>(text: unknown, fallback: Value): Value {
  if (typeof text !== "string") return fallback;
  try {
    return JSON.parse(text);
  } catch {
    return fallback;
  }
}
