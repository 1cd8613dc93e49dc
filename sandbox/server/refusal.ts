/** The back end refuses a request. The app gets the code as the message of the first error. */
export class Refusal extends Error {
  constructor(readonly code: string) {
    super(code);
  }
}
