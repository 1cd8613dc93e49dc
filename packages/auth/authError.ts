export const AuthMethods = { Email: "Email", Phone: "Phone" } as const;

/** What the back end answers to a sign-in that it refuses. */
export const AuthError = {
  UserNotFound: "user_not_found",
  NoAccountForUser: "no_account_for_user",
  NotAMobileNumber: "not_a_mobile_number",
  InvalidCode: "invalid_code",
  /** The right code. If its reply gets lost, browsers send it again by themselves. */
  CodeAlreadyUsed: "code_already_used",
  InvalidDestination: "invalid_destination",
  PhoneNotDefined: "phone_not_defined",
  MaxAttemptsReached: "max_attempts_reached",
} as const;
