import { createGraphQLClient } from "./graphQLClient";
import type { TypedDocument } from "./typedDocument";

const SECOND = 1000;

test("after a timeout on a slow line, the next query waits longer", async () => {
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
  // Once the line is fast again, a dead connection is given up as soon as before.
  lineMs = SECOND;
  await ask();
  lineMs = 12 * SECOND;
  expect(await ask()).toBe("lost");
  fetch.mockRestore();
  jest.useRealTimers();
});
