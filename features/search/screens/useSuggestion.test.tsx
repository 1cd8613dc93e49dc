import { renderHook } from "@testing-library/react-native";
import type { PropsWithChildren } from "react";

import type { ParsedStorageSpot } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { AppRoute } from "@tarvik/navigation/appRoute";

import {
  type SearchActions,
  SearchActionsContext,
  SearchContext,
  type SearchState,
} from "../state/searchContext";
import { useSuggestion } from "./useSuggestion";

const mockNavigate = jest.fn();
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => ({ navigate: mockNavigate }),
}));
jest.mock("@/features/stay", () => ({
  useStayParams: () => () => ({ selectedStoreId: "other", couponCode: "TARVIK10" }),
}));

const selectStore = jest.fn();
const dismissSuggestion = jest.fn();
const wrapper = ({ children }: PropsWithChildren) => (
  <SearchActionsContext value={{ selectStore, dismissSuggestion } as unknown as SearchActions}>
    <SearchContext value={{ closestDistance: 120, isClosest: false } as SearchState}>
      {children}
    </SearchContext>
  </SearchActionsContext>
);

const booking = [AppRoute.Checkout, { couponCode: "TARVIK10", locationId: "s1" }];

test.each([
  ["onCardPress", "Suggested Store Card Pressed", { selects: [["s1"]] }],
  ["onPressViewDetails", "Suggested Store View Details Pressed", { selects: [["s1"]] }],
  ["onPressBook", "Suggested Store Book Now Pressed", { opens: [booking], dismisses: [[]] }],
  ["onDismiss", "Suggested Store Dismissed", { dismisses: [[]] }],
] as const)("%s", (action, event, effects) => {
  jest.clearAllMocks();
  const track = jest.spyOn(Analytics, "track").mockReturnValue();
  const store = { id: "s1", openingInfo: {}, rawTagKeys: [] as string[] } as ParsedStorageSpot;
  const { result } = renderHook(() => useSuggestion(store), { wrapper });
  result.current[action]();

  const properties = expect.objectContaining({ closestDistance: 120, isClosest: false });
  expect(track.mock.calls).toEqual([
    ["Suggested Store Displayed", properties],
    [event, properties],
  ]);
  expect({
    selects: selectStore.mock.calls,
    opens: mockNavigate.mock.calls,
    dismisses: dismissSuggestion.mock.calls,
  }).toEqual({ selects: [], opens: [], dismisses: [], ...effects });
});
