/*
 * Checks that the connection hook leaves the reader alone while a connection attempt is pending,
 * and searches again once the attempt has failed. The terminal is mocked, and the test itself
 * decides when `connectReader` resolves, by calling `answer`.
 */
import { act, renderHook } from "@testing-library/react-native";

import { usePaymentTerminalConnection } from "./usePaymentTerminalConnection";

const mockTerminal = {
  discoverReaders: jest.fn(async () => ({})),
  connectReader: jest.fn(() => new Promise<object>((resolve) => (answer = resolve))),
};
/**
 * One object serves every render, so its functions and reader list stay identical and don't
 * restart the hook's effects.
 */
const mockState = {
  connectedReader: undefined,
  discoveredReaders: [{ serialNumber: "READER-1" }],
  initializeReader: async () => true,
  getTerminal: () => mockTerminal,
  setError: jest.fn(),
};
let answer: (result: object) => void;

jest.mock("./PaymentTerminalProvider", () => ({ usePaymentTerminal: () => mockState }));
jest.mock("@/features/booking", () => ({ useStorageSpot: () => ({ currency: "EUR" }) }));
jest.mock("@tarvik/config/config", () => ({
  Config: { stripeTerminalLocations: { EUR: "tml_EUR" } },
}));

const MINUTE = 60_000;

test("a reader that updates itself while it connects isn't searched for", async () => {
  jest.useFakeTimers();
  renderHook(usePaymentTerminalConnection);
  // With a pause of 10 seconds between rounds, a loop that ignored the pending connection would
  // search about 60 times in these 10 minutes.
  await act(() => jest.advanceTimersByTimeAsync(10 * MINUTE));
  expect(mockTerminal.connectReader).toHaveBeenCalledTimes(1);
  expect(mockTerminal.discoverReaders.mock.calls.length).toBeLessThan(2);

  answer({ error: { message: "The update failed" } });
  await act(() => jest.advanceTimersByTimeAsync(MINUTE));
  expect(mockState.setError).toHaveBeenCalledWith("The update failed");
  expect(mockTerminal.discoverReaders.mock.calls.length).toBeGreaterThan(1);
});
