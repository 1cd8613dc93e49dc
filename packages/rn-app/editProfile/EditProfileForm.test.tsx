import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { useGetRegistrationErrorMessage } from "../useGetRegistrationErrorMessage";
import { EditProfileForm } from "./EditProfileScreen";

const updateUser = jest.fn();
const ann = { firstName: "Ann", lastName: "Lee", email: "ann@example.com", phone: "+447400123456" };

function edit(changes: Record<string, string>, user = ann) {
  const useUser = () => ({ user, updateUser, deleteUser: jest.fn() });
  render(
    <ToastProvider>
      <EditProfileForm
        config={{
          hooks: { useUser, useGetRegistrationErrorMessage },
          callbacks: { onGoBack: jest.fn() },
          breadcrumbs: [],
        }}
      />
    </ToastProvider>,
  );
  for (const [label, text] of Object.entries(changes)) {
    fireEvent.changeText(screen.getByLabelText(label), text);
  }
  fireEvent.press(screen.getByRole("button", { name: "Save" }));
}

beforeEach(() => updateUser.mockReset().mockResolvedValue(undefined));

test.each([
  ["a new name", { "First name": "Anna" }, { ...ann, firstName: "Anna" }],
  ["no phone any more", { "Phone number": "" }, { ...ann, phone: null }],
  ["no address any more", { Email: "" }, { ...ann, email: null }],
])("saves %s", async (_, changes, expected) => {
  edit(changes);
  const text = "Your profile was successfully updated";
  expect(await screen.findByText(text)).toBeOnTheScreen();
  expect(updateUser).toHaveBeenCalledWith(expected);
});

test.each([
  ["neither phone nor address", { "Phone number": "", Email: "" }, "required"],
  ["a wrong address", { Email: "ann@" }, "Email not valid"],
  ["a wrong number", { "Phone number": "12" }, "Must be a valid phone number"],
  ["no name", { "Last name": " " }, "Required"],
])("doesn't save %s", async (_, changes, message) => {
  edit(changes);
  expect(await screen.findByText(message)).toBeOnTheScreen();
  expect(updateUser).not.toHaveBeenCalled();
});

test("an address of somebody else is told and stays in its field", async () => {
  updateUser.mockRejectedValue(new Error("email has already been taken"));
  edit({ Email: "bob@example.com" });
  const text = "There is already an account with that email address.";
  expect(await screen.findByText(text)).toBeOnTheScreen();
  await waitFor(() => expect(screen.getByLabelText("Email").props.value).toBe("bob@example.com"));
});
