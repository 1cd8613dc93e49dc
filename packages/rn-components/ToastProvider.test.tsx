import { useNetInfo } from "@react-native-community/netinfo";
import { act, fireEvent, render, renderHook, screen } from "@testing-library/react-native";
import type { ReactNode } from "react";

import { NoConnectionToast } from "./NoConnectionToast";
import { ToastProvider } from "./ToastProvider";
import { useToast } from "./useToast";

jest.mock("@react-native-community/netinfo", () => ({ useNetInfo: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const later = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const leave = () => later(400);

function renderToasts() {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ToastProvider>{children}</ToastProvider>
  );
  return renderHook(useToast, { wrapper }).result;
}

test("a toast disappears by itself, or at a tap if its duration is 0", () => {
  const toast = renderToasts();
  act(() => {
    toast.current.error("Payment failed");
    toast.current.show("Offline", { duration: 0 });
  });
  later(5900);
  screen.getByText("Payment failed");
  later(200);
  leave();
  expect(screen.queryByText("Payment failed")).toBeNull();

  later(60_000);
  fireEvent.press(screen.getByText("Offline"));
  leave();
  expect(screen.queryByText("Offline")).toBeNull();
});

test("the same message again stays on screen for longer, and isn't shown twice", () => {
  const toast = renderToasts();
  act(() => void toast.current.error("Payment failed"));
  later(5900);
  act(() => void toast.current.error("Payment failed"));
  later(5900);
  expect(screen.getAllByText("Payment failed")).toHaveLength(1);
});

test("hiding and updating", () => {
  const toast = renderToasts();
  const controller = toast.current;
  let id = "";
  act(() => {
    id = toast.current.success("Saving");
    toast.current.show("Copied");
  });
  act(() => toast.current.update(id, "Saved"));
  screen.getByText("Saved");
  act(() => toast.current.hide(id));
  leave();
  expect(screen.queryByText("Saved")).toBeNull();
  screen.getByText("Copied");
  act(() => toast.current.hideAll());
  leave();
  expect(screen.queryByText("Copied")).toBeNull();
  expect(toast.current).toBe(controller);
});

test("without a ToastProvider, nothing is shown and nothing fails", () => {
  const { result } = renderHook(useToast);
  expect(result.current.isReady).toBe(false);
  expect(result.current.error("Failed")).toBe("");
  result.current.hideAll();
});

test("each loss of the connection shows one message", () => {
  const app = (
    <ToastProvider>
      <NoConnectionToast message="No network" />
    </ToastProvider>
  );
  const connection = (isConnected: boolean | null) => {
    jest.mocked(useNetInfo).mockReturnValue({ isConnected } as ReturnType<typeof useNetInfo>);
    screen.rerender(
      <ToastProvider>
        <NoConnectionToast message="No network" />
      </ToastProvider>,
    );
    leave();
  };
  jest.mocked(useNetInfo).mockReturnValue({ isConnected: null } as ReturnType<typeof useNetInfo>);
  render(app);
  expect(screen.queryByText("No network")).toBeNull();
  connection(false);
  fireEvent.press(screen.getByText("No network"));
  leave();
  connection(false);
  expect(screen.queryByText("No network")).toBeNull();
  connection(true);
  connection(false);
  screen.getByText("No network");
  connection(true);
  expect(screen.queryByText("No network")).toBeNull();
});
