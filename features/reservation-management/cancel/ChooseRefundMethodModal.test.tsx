import { act, fireEvent, render, screen } from "@testing-library/react-native";
import type { ComponentProps } from "react";

import { ChooseRefundMethodModal } from "./ChooseRefundMethodModal";

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function ask(question: Partial<ComponentProps<typeof ChooseRefundMethodModal>>) {
  const onCancel = jest.fn();
  render(
    <ChooseRefundMethodModal
      visible
      loading={false}
      plan={{ kind: "nothing", currency: "EUR" }}
      hasFailed={false}
      onRetry={() => {}}
      refundMethod={undefined}
      onChange={() => {}}
      onCancel={onCancel}
      onDismiss={() => {}}
      hasBagsAtStore={false}
      wasFree={false}
      isPaid
      otherAccount={undefined}
      {...question}
    />,
  );
  return onCancel;
}

test("a double tap doesn't cancel before anybody has read the question", () => {
  const ways = [{ preferredPolicy: "REFUND_TO_CREDITS", money: 0, credits: 1380 }] as const;
  const onCancel = ask({ plan: { kind: "refund", currency: "EUR", ways: [...ways] } });
  const tap = () => fireEvent.press(screen.getByText("Cancel Booking"));
  tap();
  expect(onCancel).not.toHaveBeenCalled();

  act(() => jest.advanceTimersByTime(500));
  tap();
  expect(onCancel).toHaveBeenCalledWith("REFUND_TO_CREDITS");
});

test.each([true, false])("the question has a name while its refund isn't known", (hasFailed) => {
  ask({ plan: undefined, hasFailed });
  expect(screen.getByRole("heading", { name: "Cancel your booking?" })).toBeVisible();
});

test.each([
  ["a free stay", { wasFree: true, isPaid: false }, "There is nothing to refund."],
  [
    "a stay to pay at the counter",
    { isPaid: false },
    "You haven't paid yet, so there is nothing to refund.",
  ],
  ["a stay that is too late to refund", {}, "This booking can't be refunded."],
])("the question says why nothing is refunded: %s", (_, question, text) => {
  ask(question);
  expect(screen.getByText(text)).toBeVisible();
});
