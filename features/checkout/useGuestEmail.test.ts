import { act, renderHook } from "@testing-library/react-native";

import { useGuestEmail } from "./useGuestEmail";

const mockRegistered = new Set(["old@example.com"]);
jest.mock("@/api/hooks", () => ({
  useIsUserRegisteredQuery: ({ email }: { email: string }, { enabled }: { enabled: boolean }) => ({
    data: enabled ? { isUserRegistered: mockRegistered.has(email) } : undefined,
  }),
}));

test.each([
  ["was free a moment ago: the account is the customer's own", "new@example.com", true],
  ["was never asked about: the account may be anybody's", undefined, false],
])("an address that the registration finds taken and that %s", (_, leftEmail, isOwn) => {
  const { result } = renderHook(useGuestEmail);
  act(() => result.current.change("new@example.com"));
  if (leftEmail) act(() => result.current.check());
  act(() => result.current.markTaken());
  expect(result.current).toMatchObject({ isTaken: true, isOwn });

  act(() => result.current.change("old@example.com"));
  act(() => result.current.check());
  expect(result.current).toMatchObject({ isTaken: true, isOwn: false });
});
