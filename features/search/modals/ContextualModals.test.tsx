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
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("@/features/booking", () => ({ useBasket: () => false }));
jest.mock("@/features/reviews", () => ({ useBookAgain: { useIsOffered: () => false } }));
jest.mock("../state/searchContext", () => ({ useSearch: () => ({}) }));
jest.mock("./useReferralModal", () => ({ useReferralModal: () => ({ visible: false }) }));
jest.mock("./useGeolocationPromptModal", () => ({ useGeolocationPromptModal: () => ({}) }));
jest.mock("./BookAgainModal", () => ({ BookAgainModal: () => null }));
jest.mock("./ReferralCodeReceivedModal", () => ({ ReferralCodeReceivedModal: () => null }));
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
