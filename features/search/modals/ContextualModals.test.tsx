import { render, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { isConsentRequired } from "@tarvik/consent/euTest";
import { useCookiePreferences } from "@tarvik/consent/useCookiePreferences";

import { ContextualModals } from "./ContextualModals";

const mockText = (text: string) => <Text>{text}</Text>;
let mockParams = {};

jest.mock("@tarvik/consent/euTest");
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: mockParams }),
}));
let mockIsFocused = true;
jest.mock("@tarvik/navigation/useScreenFocus", () => ({
  useIsScreenFocused: () => mockIsFocused,
}));
jest.mock("@/features/booking", () => ({ useBasket: () => false }));
jest.mock("@/features/reviews", () => ({ useBookAgain: { useIsOffered: () => false } }));
jest.mock("../state/searchContext", () => ({ useSearch: () => ({}) }));
let mockIsReferred = false;
jest.mock("./useReferralModal", () => ({
  useReferralModal: () => ({ visible: mockIsReferred }),
}));
jest.mock("./useGeolocationPromptModal", () => ({ useGeolocationPromptModal: () => ({}) }));
jest.mock("./BookAgainModal", () => ({ BookAgainModal: () => null }));
jest.mock("./ReferralCodeReceivedModal", () => ({
  ReferralCodeReceivedModal: ({ visible }: { visible: boolean }) => visible && mockText("Referral"),
}));
jest.mock("./ReviewModal", () => ({ ReviewModal: () => mockText("Review") }));
jest.mock("./GeolocationPromptModal", () => ({
  GeolocationPromptModal: () => mockText("Location"),
}));

const answered = { functional: true, marketingAndAnalytics: false, advertising: false };

test.each([
  ["a review, where nobody is asked about cookies", "stay", false, undefined, "Review"],
  ["no review over the question about cookies", "stay", true, undefined, null],
  ["a review, once that is answered", "stay", true, answered, "Review"],
  ["nothing else before cookies are settled", "", false, undefined, null],
  ["the question about the location", "", false, answered, "Location"],
])("the search opens %s", (_, reservationId, isRequired, preferences, shown) => {
  mockParams = { reservationId };
  jest.mocked(isConsentRequired).mockReturnValue(isRequired);
  useCookiePreferences.setState({ preferences });
  render(<ContextualModals />);
  const found = ["Review", "Location"].filter((text) => screen.queryByText(text));
  expect(found).toEqual(shown ? [shown] : []);
});

test.each([
  ["review", "Review", { reservationId: "stay" }],
  ["friend's welcome", "Referral", {}],
])("a %s that comes late waits until the search shows again", (_, text, params) => {
  mockParams = params;
  mockIsReferred = text === "Referral";
  useCookiePreferences.setState({ preferences: answered });
  mockIsFocused = false;
  const { rerender } = render(<ContextualModals />);
  expect(screen.queryByText(text)).toBeNull();
  mockIsFocused = true;
  rerender(<ContextualModals />);
  expect(screen.getByText(text)).toBeVisible();
});
