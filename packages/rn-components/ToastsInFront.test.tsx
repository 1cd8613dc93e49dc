import { fireEvent, render, screen, within } from "@testing-library/react-native";
import { Text, View } from "react-native";

import { ToastPlace, ToastsInFront } from "./ToastsInFront";
import { ToastProvider } from "./ToastProvider";
import { useToast } from "./useToast";

function Speaker() {
  const toast = useToast();
  return <Text onPress={() => toast.error("Not now")}>Ask</Text>;
}

function Page({ isOpen }: { isOpen: boolean }) {
  return (
    <ToastProvider>
      <ToastsInFront>
        <Speaker />
        <View testID="overlay">
          <ToastProvider>{isOpen && <ToastPlace />}</ToastProvider>
        </View>
      </ToastsInFront>
    </ToastProvider>
  );
}

test("toasts show in the overlay while one is open, and otherwise on the page", () => {
  const ask = () => fireEvent.press(screen.getByText("Ask"));
  const inOverlay = () => within(screen.getByTestId("overlay")).queryAllByText("Not now").length;

  const { unmount } = render(<Page isOpen />);
  ask();
  expect(inOverlay()).toBe(1);
  unmount();

  const { rerender } = render(<Page isOpen />);
  rerender(<Page isOpen={false} />);
  ask();
  expect(inOverlay()).toBe(0);
  expect(screen.getByText("Not now")).toBeTruthy();
});
