import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { LanguagesScreen } from "./LanguagesScreen";

const mockUpdateUser = jest.fn();
const mockSetLocale = jest.fn();
const mockGoBack = jest.fn();
jest.mock("@/features/customer", () => ({ useUser: () => ({ updateUser: mockUpdateUser }) }));
jest.mock("@tarvik/auth/useAuth", () => ({ useAuth: () => ({ authenticated: true }) }));
jest.mock("@tarvik/navigation/useGoBack", () => ({ useGoBack: () => mockGoBack }));
jest.mock("@tarvik/navigation/useMainNavigation", () => ({ useMainNavigation: () => ({}) }));
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("@tarvik/rn-app/locale", () => ({
  async selectLocale(locale: string, save: (locale: string) => Promise<unknown>) {
    mockSetLocale(locale);
    await save(locale);
  },
}));
jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);

beforeEach(() => jest.clearAllMocks());
afterAll(() => queryCacheClient.clear());

const save = () => fireEvent.press(screen.getByRole("button", { name: "Save change" }));

function chooseGerman() {
  render(
    <ToastProvider>
      <QueryCacheProvider>
        <LanguagesScreen />
      </QueryCacheProvider>
    </ToastProvider>,
  );
  fireEvent.press(screen.getByText("Deutsch"));
}

test("a language applies at once, and saving it to the profile can be tried again", async () => {
  chooseGerman();

  mockUpdateUser.mockRejectedValueOnce(new TypeError("Network request failed"));
  save();
  expect(await screen.findByText("Something went wrong. Please try again.")).toBeOnTheScreen();
  expect(mockSetLocale).toHaveBeenCalledWith("de-DE");
  expect(mockGoBack).not.toHaveBeenCalled();

  save();
  await waitFor(() => expect(mockGoBack).toHaveBeenCalled());
  expect(mockUpdateUser).toHaveBeenLastCalledWith({ locale: "de-DE" });
});

test("a late reply doesn't take people away from the page that they have opened since", async () => {
  let reply = () => {};
  mockUpdateUser.mockReturnValueOnce(new Promise<void>((resolve) => (reply = resolve)));
  chooseGerman();
  save();
  await waitFor(() => expect(mockUpdateUser).toHaveBeenCalled());
  screen.unmount();
  await act(async () => reply());
  expect(mockGoBack).not.toHaveBeenCalled();
});
