import AsyncStorage from "@react-native-async-storage/async-storage";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { Analytics } from "@tarvik/analytics/analytics";

import { BrandAwarenessSurvey } from "./BrandAwarenessSurvey";

jest.mock("@tarvik/flags/useFeatureFlag", () => ({ useFeatureFlag: () => [false, true] }));
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: { from: "booking" } }),
}));

const mockWhileLoading = jest.fn();
jest.mock("./BrandAwarenessModal", () => {
  mockWhileLoading();
  return jest.requireActual("./BrandAwarenessModal");
});

const settle = () =>
  act(async () => void (await new Promise((resolve) => setTimeout(resolve, 50))));
const question = () => screen.queryByText("How did you hear about Tarvik?");

test("asks once per device, never over an open code, and sends one whole answer", async () => {
  const track = jest.spyOn(Analytics, "track").mockReturnValue(undefined as never);
  await AsyncStorage.clear();
  render(<BrandAwarenessSurvey isBlocked />);
  await settle();
  expect(question()).toBeNull();

  // Here the customer opens the code while the survey is still loading.
  mockWhileLoading.mockImplementation(() => screen.rerender(<BrandAwarenessSurvey isBlocked />));
  screen.rerender(<BrandAwarenessSurvey isBlocked={false} />);
  await waitFor(() => expect(mockWhileLoading).toHaveBeenCalled(), { timeout: 20_000 });
  await settle();
  expect(question()).toBeNull();

  screen.rerender(<BrandAwarenessSurvey isBlocked={false} />);
  const title = await screen.findByText("How did you hear about Tarvik?", {}, { timeout: 20_000 });
  expect(title).toBeVisible();
  const send = () => fireEvent.press(screen.getByTestId("brand-awareness-modal-cta"));

  fireEvent.press(screen.getByText("Other"));
  fireEvent.changeText(screen.getByLabelText("Tell us where"), "  ");
  send();
  expect(question()).toBeVisible();
  fireEvent.changeText(screen.getByLabelText("Tell us where"), "A postcard");
  send();
  expect(track).toHaveBeenCalledWith("Brand Awareness Banner Done", {
    source: "other",
    notes: "A postcard",
  });
  expect(question()).toBeNull();

  screen.unmount();
  render(<BrandAwarenessSurvey isBlocked={false} />);
  await settle();
  expect(question()).toBeNull();
});
