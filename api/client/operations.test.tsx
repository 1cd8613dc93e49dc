import { Datadog } from "@tarvik/datadog/datadog";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { act, renderHook, waitFor } from "@testing-library/react-native";
import { buildSchema, parse, validate } from "graphql";
import { readFileSync } from "node:fs";
import { join } from "node:path";

import * as documents from "../generated/documents";
import {
  useGetReservationQuery,
  useGetUserProfileQuery,
  useInfiniteReviewsQuery,
  useRequestAppBySmsMutation,
} from "../hooks";
import { getSdk, type SdkWrapper } from "./getSdk";

const wrapper = QueryCacheProvider;
jest.spyOn(Datadog.logger, "info").mockReturnValue();

/** Plays the back end: the reply to each request contains its variables. */
const request = jest.spyOn(globalThis, "fetch").mockImplementation(async (_, options) => {
  const { variables } = JSON.parse(String(options?.body));
  return new Response(JSON.stringify({ data: { variables } }));
});

beforeEach(() => {
  queryCacheClient.clear();
  request.mockClear();
});

test("every document holds exactly the fragments that it needs", () => {
  const schema = buildSchema(readFileSync(join(__dirname, "../schema.graphql"), "utf8"));
  const operations = Object.entries(documents).filter(([name]) => name.endsWith("Document"));
  expect(operations).toHaveLength(66);
  for (const [name, text] of operations) {
    expect({ [name]: validate(schema, parse(String(text))) }).toEqual({ [name]: [] });
  }
});

test("replies are kept under the operation's name and variables", async () => {
  renderHook(
    () => {
      useGetUserProfileQuery();
      useGetUserProfileQuery({});
      useGetReservationQuery({ id: "1" });
      useGetReservationQuery({ id: "2" }, { queryKey: ["Own"] });
    },
    { wrapper },
  );
  await waitFor(() => expect(queryCacheClient.isFetching()).toBe(0));
  expect(
    queryCacheClient
      .getQueryCache()
      .getAll()
      .map(({ queryKey }) => queryKey),
  ).toEqual([
    ["GetUserProfile"],
    ["GetUserProfile", {}],
    useGetReservationQuery.getKey({ id: "1" }),
    ["Own"],
  ]);
});

test("a page's own variables replace those of the list", async () => {
  const { result } = renderHook(
    () =>
      useInfiniteReviewsQuery(
        { first: 6, after: "never" },
        { initialPageParam: { after: null }, getNextPageParam: () => ({ after: "6" }) },
      ),
    { wrapper },
  );
  await waitFor(() => expect(result.current.data).toBeDefined());
  await act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.data?.pages).toHaveLength(2));
  expect(result.current.data!.pages).toEqual([
    { variables: { first: 6, after: null } },
    { variables: { first: 6, after: "6" } },
  ]);
  expect(
    queryCacheClient.getQueryData(useInfiniteReviewsQuery.getKey({ first: 6, after: "never" })),
  ).toBe(result.current.data);
  expect(queryCacheClient.getQueriesData({ queryKey: ["Reviews"] })).toEqual([]);
});

test("a mutation's key is its operation's name, spelled as the back end spells it", async () => {
  const { result } = renderHook(() => useRequestAppBySmsMutation(), { wrapper });
  await act(() => result.current.mutateAsync({ phone: "+1" }));
  expect(
    queryCacheClient.getMutationCache().find({ mutationKey: ["RequestAPPBySMS"] }),
  ).toBeTruthy();
});

test("a wrapper is told which operation is sent, and its headers win over the caller's", async () => {
  const calls: unknown[] = [];
  const own: SdkWrapper = (action, ...call) => {
    calls.push(call);
    return action({ a: "wrapper" });
  };
  const client = { request: jest.fn() };
  const { lockerDropOff, GetRating } = getSdk(client, own);
  await lockerDropOff({ input: {} }, { a: "caller", b: "caller" });
  await GetRating();
  expect(calls).toEqual([
    ["lockerDropOff", "mutation"],
    ["GetRating", "query"],
  ]);
  expect(client.request.mock.calls[0][2]).toEqual({ a: "wrapper", b: "caller" });
});
