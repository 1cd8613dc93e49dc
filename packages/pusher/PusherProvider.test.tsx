import { act, render } from "@testing-library/react-native";
import { useEffect } from "react";
import { AppState, type AppStateStatus } from "react-native";

import { PusherProvider, usePusher } from "./PusherProvider";
import type { RealtimeHandlers } from "./types";

const mockConnection = { log: [] as string[], handlers: {} as RealtimeHandlers };
jest.mock("./sdk", () => ({
  createRealtimeClient: (_settings: unknown, handlers: RealtimeHandlers) => {
    const { log } = mockConnection;
    mockConnection.handlers = handlers;
    log.push("create");
    return {
      connect: () => log.includes("connect") || log.push("connect"),
      disconnect: () => log.push("disconnect"),
      subscribe: (channel: string) => log.push(`+${channel}`),
      unsubscribe: (channel: string) => log.push(`-${channel}`),
    };
  },
}));

let isEnabled = false;

function Listener({ id, onUpdate }: { id: string; onUpdate: () => void }) {
  const pusher = usePusher();
  useEffect(() => {
    isEnabled = pusher.isEnabled;
    pusher.subscribe(id, "updated", onUpdate);
    return () => pusher.unsubscribe(id, "updated", onUpdate);
  }, [pusher, id, onUpdate]);
  return null;
}

async function show(children: React.ReactNode, enabled = true) {
  const tree = (content: React.ReactNode) => (
    <PusherProvider isEnabled={enabled} appKey="key" cluster="us3">
      {content}
    </PusherProvider>
  );
  const view = render(tree(children));
  await act(async () => {});
  return async (content: React.ReactNode) => {
    view.rerender(tree(content));
    await act(async () => {});
  };
}

beforeEach(() => {
  mockConnection.log.length = 0;
  jest.spyOn(console, "info").mockImplementation();
  jest.spyOn(console, "error").mockImplementation();
});

test("is connected only while somebody listens, and two listeners share a channel", async () => {
  const onUpdate = jest.fn();
  const update = await show(null);
  expect(mockConnection.log).toEqual([]);

  await update([
    <Listener key="1" id="R1" onUpdate={onUpdate} />,
    <Listener key="2" id="R1" onUpdate={onUpdate} />,
  ]);
  expect(mockConnection.log).toEqual(["create", "connect", "+R1"]);
  mockConnection.handlers.onEvent("R1", "updated");
  mockConnection.handlers.onEvent("R2", "updated");
  expect(onUpdate).toHaveBeenCalledTimes(2);
  // Callbacks must get no arguments: a query's `refetch` would take them for its options.
  expect(onUpdate).toHaveBeenCalledWith();

  await update(<Listener key="2" id="R1" onUpdate={onUpdate} />);
  mockConnection.handlers.onEvent("R1", "updated");
  expect(onUpdate).toHaveBeenCalledTimes(3);

  mockConnection.log.length = 0;
  await update(null);
  expect(mockConnection.log).toEqual(["-R1", "disconnect"]);
});

test("disconnects while the app is in the background, and connects again on return", async () => {
  const listen = jest.spyOn(AppState, "addEventListener").mockClear();
  await show(<Listener id="R1" onUpdate={jest.fn()} />);
  const change = (state: AppStateStatus) =>
    act(async () => listen.mock.calls.forEach(([, tell]) => tell(state)));

  mockConnection.log.length = 0;
  await change("background");
  expect(mockConnection.log).toEqual(["disconnect"]);
  await change("active");
  expect(mockConnection.log).toEqual(["disconnect", "connect"]);
});

test("never connects while switched off", async () => {
  await show(<Listener id="R1" onUpdate={jest.fn()} />, false);
  expect(isEnabled).toBe(false);
  expect(mockConnection.log).toEqual([]);
});

test.each([
  ["goes on after a passing error", { type: "WebSocketError" }, true],
  ["goes on after a code outside the final ones", { data: { code: 4100 } }, true],
  ["stops for good when refused", { data: { code: 4001 } }, false],
])("%s", async (_, error, expected) => {
  const onUpdate = jest.fn();
  await show(<Listener id="R1" onUpdate={onUpdate} />);
  await act(async () => mockConnection.handlers.onError(error));
  expect(isEnabled).toBe(expected);
  expect(mockConnection.log.includes("disconnect")).toBe(!expected);
});
