/** A failure that nobody needs to hear of. */
export class IgnorableError extends Error {
  name = "IgnorableError";
}
