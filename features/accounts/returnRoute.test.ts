import { resolveReturnRoute } from "./returnRoute";

const search = "/[language]/s";
const checkout = "/[language]/s/location/[locationId]/book";
const confirmation = "/[language]/s/confirmation/[reservationId]";

test.each([
  ["Checkout", checkout, {}],
  [checkout, checkout, {}],
  ["Settings", "/[language]/s/settings", {}],
  ["/s", search, {}],
  ["/en/s", search, {}],
  ["/s/confirmation/R1?friend=Ann", confirmation, { reservationId: "R1", friend: "Ann" }],
  ["/de/s/confirmation/R%201", confirmation, { reservationId: "R 1" }],
  ["/s/confirmation/R1?reservationId=R2", confirmation, { reservationId: "R1" }],
  ["/s/location/delisted", "/[language]/s/location/delisted", {}],
  [
    "/s/location/L1/book?from=2026-05-01T1000",
    checkout,
    { locationId: "L1", from: "2026-05-01T1000" },
  ],
])("%s is a place in the app", (value, pathname, params) => {
  expect(resolveReturnRoute(value, { locationId: "L1" })).toEqual({ pathname, params });
});

test.each([
  undefined,
  "",
  42,
  ["Settings", "Checkout"],
  "https://evil.example/en/s",
  "//evil.example/en/s",
  "///s",
  "/\\evil.example",
  "\\\\evil.example",
  " /s",
  "/\t/evil.example",
  "javascript:alert(1)",
  "javascript://s/settings",
  "data:text/html,hello",
  "tarvik://s/settings",
  "s/settings",
  "constructor",
  "__proto__",
  "toString",
  "/s/../../evil",
  "/s/confirmation/..",
  "/s/confirmation/%2E%2E",
  "/s/confirmation/..%2F..%2Fevil",
  "/s/confirmation/%",
  "/s/confirmation/",
  "/s/nowhere",
  "/evil/s/settings",
  "/+not-found",
  "NotFound",
  // These would lead from the sign-in to the sign-in again.
  "Login",
  "/s/login?returnRoute=Login",
  // These need the id of a booking, which is missing.
  "Confirmation",
  confirmation,
])("%p is no place in the app", (value) => {
  expect(resolveReturnRoute(value, { locationId: "L1" })).toBeUndefined();
});
