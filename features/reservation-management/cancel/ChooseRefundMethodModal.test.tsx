import { act, fireEvent, render, screen } from "@testing-library/react-native";

import { ChooseRefundMethodModal } from "./ChooseRefundMethodModal";

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test("the second tap of a double one doesn't answer a question that nobody has read", () => {
  const onCancel = jest.fn();
  render(
    <ChooseRefundMethodModal
      visible
      loading={false}
      plan={{
        kind: "refund",
        currency: "EUR",
        ways: [{ preferredPolicy: "REFUND_TO_CREDITS", money: 0, credits: 1380 }],
      }}
      hasFailed={false}
      onRetry={() => {}}
      refundMethod={undefined}
      onChange={() => {}}
      onCancel={onCancel}
      onDismiss={() => {}}
      hasBagsAtStore={false}
      isPaid
      otherAccount={undefined}
    />,
  );
  const tap = () => fireEvent.press(screen.getByText("Cancel Booking"));
  tap();
  expect(onCancel).not.toHaveBeenCalled();

  act(() => jest.advanceTimersByTime(500));
  tap();
  expect(onCancel).toHaveBeenCalledWith("REFUND_TO_CREDITS");
});
