/** A failure that is neither shown nor reported. */
export class IgnorableError extends Error {
  name = "IgnorableError";
}
