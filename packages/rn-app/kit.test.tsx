import { act, fireEvent, render, renderHook, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { ActionsBar } from "./ActionsBar";
import { ExpandingModalAnimation, useExpandingModalAnimation } from "./ExpandingModalAnimation";
import { SupportCard } from "./SupportCard";
import { UserEditDetailsCard } from "./UserEditDetailsCard";

test.each([
  [{ firstName: "ada", lastName: "lovelace", email: "ada@tarvik.example", phone: "+12025550143" }],
  [undefined],
])("the account card shows %j", (user) => {
  const edit = jest.fn();
  render(<UserEditDetailsCard user={user} onPress={edit} />);
  const lines = user
    ? ["Ada Lovelace", "ada@tarvik.example", "+12025550143"]
    : ["No username", "No email", "No phone number"];
  for (const line of lines) expect(screen.getByText(line)).toBeVisible();
  fireEvent.press(screen.getByText("Edit"));
  expect(edit).toHaveBeenCalledTimes(1);
  screen.rerender(<UserEditDetailsCard user={user} />);
  expect(screen.queryByText("Edit")).toBeNull();
});

test("actions can be pressed, unless something else must be done first", () => {
  const call = jest.fn();
  const actions = [{ icon: <Text>icon</Text>, text: "Call", onPress: call }];
  render(<ActionsBar actions={actions} />);
  fireEvent.press(screen.getByText("Call"));
  expect(call).toHaveBeenCalledTimes(1);
  screen.rerender(<ActionsBar actions={actions} blockingActions={<Text>First this</Text>} />);
  expect(screen.queryByText("Call")).toBeNull();

  render(<SupportCard onPress={call} />);
  fireEvent.press(screen.getByText("Chat with support"));
  expect(call).toHaveBeenCalledTimes(2);
});

test("a modal grows and shrinks once its size is known", () => {
  jest.useFakeTimers();
  expect(() => renderHook(useExpandingModalAnimation)).toThrow(
    "No ExpandingModalAnimation found when calling useExpandingModalAnimation.",
  );
  const { result } = renderHook(useExpandingModalAnimation, {
    wrapper: ({ children }) => (
      <ExpandingModalAnimation duration={400}>{children}</ExpandingModalAnimation>
    ),
  });
  const view = { current: { measure: (tell: () => void) => tell() } } as never;
  act(() => result.current.expand({ current: null }));
  expect(result.current.didNotRun).toBe(true);

  for (const [move, isOpen] of [
    ["expand", true],
    ["collapse", false],
  ] as const) {
    act(() => result.current[move](view));
    expect(result.current.isRunning).toBe(true);
    act(() => jest.advanceTimersByTime(500));
    expect(result.current).toMatchObject({ ran: isOpen, didNotRun: !isOpen, showContent: isOpen });
  }
  jest.useRealTimers();
});
