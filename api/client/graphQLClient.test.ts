import { createGraphQLClient } from "./graphQLClient";
import type { TypedDocument } from "./typedDocument";

const SECOND = 1000;

test("on a slow line a question that is asked again waits for its answer", async () => {
  jest.useFakeTimers();
  let lineMs = 12 * SECOND;
  const fetch = jest.spyOn(globalThis, "fetch").mockImplementation(
    (_, init) =>
      new Promise((resolve, reject) => {
        setTimeout(() => resolve(Response.json({ data: { user: null } })), lineMs);
        init?.signal?.addEventListener("abort", () => reject(new Error("Aborted")));
      }),
  );
  const client = createGraphQLClient({
    url: "http://host",
    requestMiddleware: async (request) => request,
    responseMiddleware: () => {},
    recover: async () => false,
  });
  const ask = async () => {
    const answer = client.request(
      "query GetUser { user { id } }" as TypedDocument<object, object>,
      {},
    );
    const outcome = answer.then(
      () => "answered",
      () => "lost",
    );
    await jest.advanceTimersByTimeAsync(30 * SECOND);
    return outcome;
  };

  expect([await ask(), await ask(), await ask()]).toEqual(["lost", "answered", "answered"]);
  // Quick again: a dead connection is soon given up, as before.
  lineMs = SECOND;
  await ask();
  lineMs = 12 * SECOND;
  expect(await ask()).toBe("lost");
  fetch.mockRestore();
  jest.useRealTimers();
});
