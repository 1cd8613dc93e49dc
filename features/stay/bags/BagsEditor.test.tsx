import { act, fireEvent, render, screen } from "@testing-library/react-native";

import { ProductType } from "@/api/enums";

import { BagsEditor } from "./BagsEditor";

test("a double tap on the button that opens the editor doesn't save at once", () => {
  jest.useFakeTimers();
  const bags = [{ type: ProductType.BagStandard, quantity: 2 }];
  const onSave = jest.fn();
  render(<BagsEditor initialProducts={bags} onSave={onSave} />);
  const save = () => fireEvent.press(screen.getByText("Save"));
  save();
  expect(onSave).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(500));
  save();
  expect(onSave).toHaveBeenCalledWith(bags);
  jest.useRealTimers();
});
