import { act, renderHook } from "@testing-library/react-native";

import { AppRoute } from "@tarvik/navigation/appRoute";

import { useSubmitReview } from "./useSubmitReview";

const mockReturnTo = jest.fn();
const mockParams = { reservationId: "stay", rating: 5, source: "email" };
const mockSettings = { isLoaded: false, value: "" };
const mockReview = { isLoading: false };
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => ({ returnTo: mockReturnTo }),
}));
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: mockParams }),
}));
jest.mock("@tarvik/query-cache/useInvalidateQueries", () => ({ useInvalidateQueries: jest.fn() }));
jest.mock("@tarvik/flags/useConfigValue", () => ({
  useConfigValue: ({ defaultValue }: { defaultValue: string }) => [
    mockSettings.value || defaultValue,
    mockSettings.isLoaded,
  ],
}));
jest.mock("@/api/hooks", () => ({
  useReservationWithReviewQuery: () => mockReview,
  useCompleteReviewMutation: () => ({ mutateAsync: jest.fn() }),
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockReturnTo.mockClear();
});
afterEach(() => jest.useRealTimers());

test.each([
  ["settings", { isLoading: false }],
  ["settings and a booking", { isLoading: true }],
])(
  "if %s never load, people still get on, and a late answer changes nothing",
  async (_, review) => {
    Object.assign(mockReview, review);
    Object.assign(mockSettings, { isLoaded: false, value: "" });
    const { rerender } = renderHook(useSubmitReview);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(mockReturnTo).not.toHaveBeenCalled();
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(mockReturnTo).toHaveBeenCalledWith(AppRoute.Search, mockParams);

    Object.assign(mockReview, { isLoading: false });
    Object.assign(mockSettings, { isLoaded: true, value: "trustpilot" });
    rerender({});
    await act(() => jest.advanceTimersByTimeAsync(5000));
    expect(mockReturnTo).toHaveBeenCalledTimes(1);
  },
);
