/** A request turned down; the code is what the app reads as the first error's message. */
export class Refusal extends Error {
  constructor(readonly code: string) {
    super(code);
  }
}
