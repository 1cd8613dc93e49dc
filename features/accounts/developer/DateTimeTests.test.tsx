import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { Datadog } from "@tarvik/datadog/datadog";

import { DateTimeTests } from "./DateTimeTests";

test("measures dates in the chosen number of rounds, and clears the results when that changes", async () => {
  const log = jest.spyOn(Datadog.logger, "info").mockReturnValue();
  render(<DateTimeTests />);
  fireEvent.press(screen.getByText("DateTime tests"));
  fireEvent.press(screen.getByText("5,000"));
  fireEvent.press(screen.getByText("Run tests"));
  expect(screen.getAllByText(/Pending/)).toHaveLength(4);

  await screen.findByText("Clear results", {}, { timeout: 15_000 });
  expect(screen.getAllByText(/: [\d.,]+ms$/)).toHaveLength(4);
  expect(log.mock.calls).toEqual([
    [
      "[DateTimeTests] results",
      {
        iterations: 5000,
        createTests: expect.any(Number),
        parseTests: expect.any(Number),
        formatTests: expect.any(Number),
        comparisonTests: expect.any(Number),
      },
    ],
  ]);
  fireEvent.press(screen.getByText("1,000"));
  expect(screen.queryByText("Results")).toBeNull();
  expect(screen.getByText("Run tests")).toBeVisible();

  // The number changes during a run.
  fireEvent.press(screen.getByText("Run tests"));
  fireEvent.press(screen.getByText("10,000"));
  expect(screen.queryByText("Results")).toBeNull();
  await waitFor(() => expect(screen.getByRole("button", { name: "Run tests" })).toBeEnabled());
  expect(screen.queryByText("Results")).toBeNull();
  expect(log).toHaveBeenCalledTimes(1);
});
