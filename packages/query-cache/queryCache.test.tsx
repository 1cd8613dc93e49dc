import { useQuery } from "@tanstack/react-query";
import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency } from "@tarvik/storage/persistency";
import { act, renderHook, waitFor } from "@testing-library/react-native";
import { useState } from "react";
import { AppState, type AppStateStatus } from "react-native";

import { clearQueryCache } from "./clearQueryCache";
import { queryCacheClient } from "./queryCacheClient";
import { QueryCacheProvider } from "./QueryCacheProvider";
import { useInvalidateQueries } from "./useInvalidateQueries";
import { usePersistency } from "./usePersistency";
import { useRemoteImageWithFallback } from "./useRemoteImageWithFallback";

const wrapper = QueryCacheProvider;
const serverError = (status: number, ...codes: string[]) =>
  Object.assign(new Error("failed"), {
    response: { status, errors: codes.map((message) => ({ message })) },
  });

const addError = jest.spyOn(Datadog, "addError").mockResolvedValue();
const warn = jest.spyOn(Datadog.logger, "warn").mockReturnValue();

beforeEach(() => {
  jest.clearAllMocks();
  queryCacheClient.clear();
});
afterAll(() => queryCacheClient.clear());

describe("a failing query", () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    ["no connection", () => new Error("Network request failed"), 5],
    ["a server fault", () => serverError(500), 5],
    ["a refusal by the back end", () => serverError(200, "store_not_found"), 1],
    ["403", () => serverError(403), 1],
  ])("is tried the right number of times after %s", async (_, makeError, attempts) => {
    const queryFn = jest.fn().mockImplementation(() => Promise.reject(makeError()));
    const options = queryCacheClient.defaultQueryOptions({ queryKey: ["X"], queryFn });
    const query = queryCacheClient.getQueryCache().build(queryCacheClient, options);
    const outcome = expect(query.fetch()).rejects.toThrow();
    await jest.advanceTimersByTimeAsync(1000 + 2000 + 4000 + 8000);
    await outcome;
    expect(queryFn).toHaveBeenCalledTimes(attempts);
  });
});

describe("reports", () => {
  const fail = (error: Error, ignoredErrorCodes?: (string | RegExp)[]) =>
    queryCacheClient
      .getMutationCache()
      .build(queryCacheClient, {
        mutationKey: ["VerifyEmailCode"],
        mutationFn: () => Promise.reject(error),
        meta: { ignoredErrorCodes },
      })
      .execute({ input: { email: "a@example.com", verificationCode: "12345" } } as never)
      .catch(() => {});

  test("an expected code is a warning without the typed code", async () => {
    await fail(serverError(200, "invalid_code"), [/^invalid/]);
    expect(addError).not.toHaveBeenCalled();
    expect(warn).toHaveBeenCalledTimes(1);
    const [message, details] = warn.mock.calls[0]!;
    expect(message).toBe("[GraphQL Mutation ClientError] VerifyEmailCode invalid_code");
    expect(JSON.stringify(details)).not.toMatch(/12345|example\.com/);
  });

  test("any other code is an error, and a lost connection isn't reported", async () => {
    await fail(new Error("Network request failed"), ["invalid_code"]);
    expect(addError).not.toHaveBeenCalled();
    await fail(serverError(200, "too_many"), ["invalid_code"]);
    expect(addError.mock.calls[0]![0]).toBe(
      "[GraphQL Mutation ClientError] VerifyEmailCode too_many",
    );
  });

  test("403s are grouped", async () => {
    const error = serverError(403);
    await fail(error);
    expect(addError.mock.calls[0]![0]).toBe(error);
    expect(error).toMatchObject({
      dd_fingerprint: "graph-mutation-client-error-403-forbidden",
      message: "[GraphQL Mutation ClientError] 403 Forbidden",
    });
  });
});

test("an operation's name refreshes all its replies but not its pages", async () => {
  const answer = jest.fn(async ({ queryKey }: { queryKey: readonly unknown[] }) =>
    JSON.stringify(queryKey),
  );
  const keys = [["Reviews", { id: 1 }], ["Reviews", { id: 2 }], ["Reviews.infinite"]];
  const { result } = renderHook(
    () => {
      useQuery({ queryKey: keys[0]!, queryFn: answer });
      useQuery({ queryKey: keys[1]!, queryFn: answer });
      useQuery({ queryKey: keys[2]!, queryFn: answer });
      return useInvalidateQueries();
    },
    { wrapper },
  );
  await waitFor(() => expect(answer).toHaveBeenCalledTimes(3));
  answer.mockClear();
  await act(() => result.current("Reviews"));
  expect(answer.mock.calls.map(([{ queryKey }]) => queryKey)).toEqual(keys.slice(0, 2));
});

test("coming back to the foreground refreshes what is in use", async () => {
  let setAppState: (state: AppStateStatus) => void = () => {};
  jest.spyOn(AppState, "addEventListener").mockImplementationOnce((_, listener) => {
    setAppState = listener;
    return { remove: jest.fn() } as never;
  });
  const queryFn = jest.fn(async () => 1);
  renderHook(() => useQuery({ queryKey: ["X"], queryFn }), { wrapper });
  await waitFor(() => expect(queryFn).toHaveBeenCalledTimes(1));
  act(() => setAppState("background"));
  act(() => setAppState("active"));
  await waitFor(() => expect(queryFn).toHaveBeenCalledTimes(2));
});

test("clearing removes all data, and loads again only what screens still use", async () => {
  const profile = jest.fn(async () => "Ann");
  const search = jest.fn(async () => "stores");
  const { result } = renderHook(
    () => {
      const [isSignedIn, setSignedIn] = useState(true);
      return {
        setSignedIn,
        profile: useQuery({ queryKey: ["Profile"], queryFn: profile, enabled: isSignedIn }).data,
        search: useQuery({ queryKey: ["Search"], queryFn: search }).data,
      };
    },
    { wrapper },
  );
  await waitFor(() => expect(result.current).toMatchObject({ profile: "Ann", search: "stores" }));

  act(() => {
    result.current.setSignedIn(false);
    clearQueryCache(queryCacheClient);
  });
  expect(result.current.profile).toBeUndefined();
  await waitFor(() => expect(result.current.search).toBe("stores"));
  expect(search).toHaveBeenCalledTimes(2);
  expect(profile).toHaveBeenCalledTimes(1);
});

test("a storage entry is read, written and removed for all its readers", async () => {
  await Persistency.removeItem("some-key");
  const { result } = renderHook(() => [usePersistency("some-key"), usePersistency("some-key")], {
    wrapper,
  });
  expect(result.current[0]!.hasLoaded).toBe(false);
  await waitFor(() => expect(result.current[0]).toMatchObject({ hasLoaded: true, value: null }));
  act(() => result.current[0]!.setValue("1"));
  await waitFor(() => expect(result.current[1]!.value).toBe("1"));
  act(() => result.current[1]!.remove());
  await waitFor(() => expect(result.current[0]!.value).toBeNull());
});

test.each([
  ["exists", { ok: true }, false, true],
  ["is missing", { ok: false }, false, false],
  ["is not looked for", { ok: true }, true, false],
])("a remote picture that %s", async (_, reply, isDisabled, isOK) => {
  const request = jest.spyOn(globalThis, "fetch").mockResolvedValue(reply as Response);
  const uri = "https://example.com/a.png";
  const { result } = renderHook(
    () => useRemoteImageWithFallback({ uri, fallbackImage: 7, isDisabled }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.isChecking).toBe(false));
  expect(result.current).toMatchObject({ isOK, source: isOK ? { uri } : 7 });
  expect(request).toHaveBeenCalledTimes(isDisabled ? 0 : 1);
  request.mockRestore();
});
