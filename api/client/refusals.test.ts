import { ClientError } from "./graphQLClient";
import { isSessionOver } from "./refusals";

const answer = (message: string, status = 200) =>
  new ClientError({ status, errors: [{ message }] });

test.each([
  answer("invalid_refresh_token"),
  answer("unauthorized"),
  answer("Token has expired"),
  answer("jwt expired"),
  answer("REFRESH_TOKEN_REVOKED"),
  answer("InvalidGrant", 400),
  answer("Your session is no longer valid.", 403),
  answer("user_not_found"),
  new ClientError({ status: 401 }),
])("a session ends by $response", (error) => {
  expect(isSessionOver(error)).toBe(true);
});

test.each([
  answer("internal_error"),
  answer("Internal Server Error", 500),
  answer("not_found"),
  answer("too_many_requests", 429),
  answer("maintenance", 403),
  answer("Token service timed out"),
  answer("certificate has expired"),
  answer("Cannot return null for non-nullable field Mutation.refreshToken."),
  answer('Variable "$input" got invalid value { refreshToken: "a" }', 400),
  new ClientError({ status: 403 }),
  new ClientError({ status: 503 }),
  new ClientError({ status: 200 }),
  new Error("unauthorized"),
])("a session outlives %o", (error) => {
  expect(isSessionOver(error)).toBe(false);
});
