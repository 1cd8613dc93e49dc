import { QueryClient, QueryClientProvider, useQuery } from "@tanstack/react-query";
import { act, renderHook } from "@testing-library/react-native";
import type { ReactNode } from "react";

import { useFailedQuery } from "./useFailedQuery";

jest.useFakeTimers();

function watch(load: () => Promise<string>) {
  const client = new QueryClient({ defaultOptions: { queries: { retryDelay: 1000 } } });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { result, unmount } = renderHook(
    () => {
      const { data } = useQuery({ queryKey: ["GetThings", {}], queryFn: load });
      return { data, ...useFailedQuery("GetThings") };
    },
    { wrapper },
  );
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const end = () => {
    unmount();
    client.clear();
  };
  return { result, pass, end };
}

it("reports requests that fail, and one that nobody answers", async () => {
  const failing = watch(() => Promise.reject(new Error("no network")));
  await failing.pass(1500);
  expect(failing.result.current.hasFailed).toBe(true);
  failing.end();

  let answer = (_: string) => {};
  const silent = watch(() => new Promise((resolve) => (answer = resolve)));
  await silent.pass(5000);
  expect(silent.result.current.hasFailed).toBe(false);
  await silent.pass(2000);
  expect(silent.result.current.hasFailed).toBe(true);

  // Another try gets more time than the first, and a late answer still counts.
  await act(async () => void silent.result.current.retry());
  await silent.pass(11_000);
  expect(silent.result.current.hasFailed).toBe(false);
  await silent.pass(2000);
  expect(silent.result.current.hasFailed).toBe(true);
  answer("things");
  await silent.pass(10);
  expect(silent.result.current).toMatchObject({ hasFailed: false, data: "things" });
  silent.end();
});

it("waits longer after each press, also on another screen, but never for minutes", async () => {
  const first = watch(() => new Promise(() => {}));
  await first.pass(7000);
  await act(async () => void first.result.current.retry());
  first.end();

  let answer = (_: string) => {};
  const next = watch(() => new Promise((resolve) => (answer = resolve)));
  await next.pass(11_000);
  expect(next.result.current.hasFailed).toBe(false);
  for (let presses = 0; presses < 5; presses++) {
    await act(async () => void next.result.current.retry());
  }
  await next.pass(31_000);
  expect(next.result.current.hasFailed).toBe(true);
  answer("things");
  await next.pass(10);
  next.end();
});

it("ignores a failure about another store", async () => {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const load = ({ queryKey }: { queryKey: readonly unknown[] }) =>
    JSON.stringify(queryKey).includes("full") ? Promise.reject(new Error("full")) : "a price";
  const { result, unmount } = renderHook(
    () => {
      useQuery({ queryKey: ["GetPrice", { storeId: "full", bags: 2 }], queryFn: load });
      useQuery({ queryKey: ["GetPrice", { storeId: "free", bags: 2 }], queryFn: load });
      return ["full", "free"].map((id) => useFailedQuery("GetPrice", id).hasFailed);
    },
    { wrapper },
  );
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(result.current).toEqual([true, false]);
  unmount();
  client.clear();
});
