/*
 * Checks that proving an address clears payment means saved before then, and leaves those of an
 * already proven account alone. Both halves sign in with an e-mailed code, which is read back from
 * the backend's outbox.
 */
import { createWorld } from "../world";
import { createAccount, register, sendEmailCode, signInByEmail } from "./accounts";
import { createBackend } from "./backend";
import { Clock } from "./clock";

it("removes cards from an account when the owner of its address first signs in", () => {
  const clock = new Clock(Date.parse("2027-03-02T09:00:00Z"));
  const backend = createBackend({ world: createWorld({ seed: 1, today: "2027-03-02" }), clock });
  const card = { id: "pm_1", brand: "visa", last4: "4242", outcome: "ok" } as const;
  const signIn = (email: string) => {
    sendEmailCode(backend, { email });
    // The second sign-in reads its own code here too, so the newest message has to come first in
    // the outbox.
    signInByEmail(backend, { email, verificationCode: backend.outbox[0]?.code });
  };
  const findAccount = (email: string) =>
    [...backend.accounts.values()].find((account) => account.email === email)!;

  register(backend, { email: "una@example.com" });
  const mistyped = findAccount("una@example.com");
  Object.assign(mistyped, { cards: [card], hasPaypal: true });
  signIn("una@example.com");
  expect(mistyped).toMatchObject({ cards: [], hasPaypal: false, emailVerified: true });

  const own = createAccount(backend, {
    email: "ben@example.com",
    emailVerified: true,
    cards: [card],
  });
  signIn("ben@example.com");
  expect(own.cards).toEqual([card]);
});
