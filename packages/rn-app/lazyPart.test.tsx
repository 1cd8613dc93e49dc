import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { lazyPart } from "./lazyPart";

const mockRestart = jest.fn(() => true);
jest.mock("./restart", () => ({ prepareRestart: () => mockRestart }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const Greeting = ({ name }: { name: string }) => <Text>{`Hello ${name}`}</Text>;

test("code that fails to load is requested again, and then there is a button", async () => {
  let isOnline = false;
  const load = jest.fn(async () => {
    if (!isOnline) throw new Error("Failed to fetch");
    return Greeting;
  });
  const Part = lazyPart(load, <Text>Loading</Text>);
  render(<Part name="Ann" />);
  expect(screen.getByText("Loading")).toBeTruthy();

  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(load).toHaveBeenCalledTimes(3);
  isOnline = true;
  fireEvent.press(screen.getByText("Try again"));
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(screen.getByText("Hello Ann")).toBeTruthy();
});

test("if a retry fails, too, the next one reloads the page", async () => {
  const Part = lazyPart(async (): Promise<typeof Greeting> => {
    throw new Error("Not found");
  });
  render(<Part name="Ann" />);
  for (const restarts of [0, 1]) {
    await act(() => jest.advanceTimersByTimeAsync(5000));
    fireEvent.press(screen.getByText("Try again"));
    expect(mockRestart).toHaveBeenCalledTimes(restarts);
  }
});
