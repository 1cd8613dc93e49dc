import { act, renderHook } from "@testing-library/react-native";

import { SendbirdProvider, useSendbird } from "./SendbirdProvider";

test("if the chat is switched off, screens stop waiting for it", () => {
  jest.useFakeTimers();
  const { result } = renderHook(useSendbird, {
    wrapper: ({ children }) => (
      <SendbirdProvider
        appId="app"
        userId=""
        nickname=""
        isChatEnabled={false}
        getToken={async () => ""}
      >
        {children}
      </SendbirdProvider>
    ),
  });
  const wait = () => act(() => jest.advanceTimersByTime(10_000));
  expect(result.current.hasFailed).toBe(false);
  wait();
  expect(result.current.hasFailed).toBe(true);

  act(() => result.current.retry());
  expect(result.current.hasFailed).toBe(false);
  wait();
  expect(result.current.hasFailed).toBe(true);
});
