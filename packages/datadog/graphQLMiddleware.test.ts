import { Datadog } from "./datadog";
import {
  datadogGraphQLRequestMiddleware,
  datadogGraphQLResponseMiddleware,
} from "./graphQLMiddleware";

const info = jest.spyOn(Datadog.logger, "info").mockImplementation();
const error = jest.spyOn(Datadog.logger, "error").mockImplementation();
beforeEach(() => jest.clearAllMocks());

test("a request is logged without its credentials and goes on unchanged", async () => {
  const request = {
    operationName: "VerifyEmailCode",
    url: "https://api.test?operationName=VerifyEmailCode",
    variables: { input: { email: "ada@test.example", verificationCode: "12345" } },
    headers: { authorization: "Bearer abc" },
  };
  expect(await datadogGraphQLRequestMiddleware(request)).toBe(request);
  expect(info).toHaveBeenCalledWith("Sending GraphQL request: VerifyEmailCode", {
    url: request.url,
    variables: { input: { email: "[FILTERED]", verificationCode: "[FILTERED]" } },
  });
});

test.each([
  ["an error object", new Error("offline"), [], []],
  ["an empty list of errors", { data: { user: {} }, errors: [] }, [], []],
  [
    "errors",
    { data: { user: {} }, errors: [{ message: "no", path: ["user", 0] }, { message: "never" }] },
    [],
    [
      "[GraphQL error]: Message: no, Path: user,0",
      "[GraphQL error]: Message: never, Path: undefined",
    ],
  ],
  ["data", { data: { user: {}, store: {} } }, ["Received GraphQL response for user,store"], []],
  ["nothing", {}, [], []],
])("a reply with %s", (_, reply, infos, errors) => {
  jest.useFakeTimers();
  datadogGraphQLResponseMiddleware(reply);
  jest.runAllTimers();
  expect(info.mock.calls.map(([message]) => message)).toEqual(infos);
  expect(error.mock.calls.map(([message]) => message)).toEqual(errors);
});
