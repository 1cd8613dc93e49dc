import { act, renderHook } from "@testing-library/react-native";

import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";

import { type ReviewedReservation, ReviewProvider, useReview } from "./ReviewProvider";

const mockSave = jest.fn();
jest.mock("@/api/hooks", () => ({
  useCompleteReviewMutation: () => ({ mutateAsync: mockSave }),
}));

const review = { id: "review", rating: 2, reasons: ["OTHER"], completedAt: "2026-05-01T10:00:00Z" };

test.each([
  ["sends words again whose Submit has failed", "Closed at noon", "Closed at noon"],
  ["publishes no words that were deleted after their Submit had failed", "", null],
  ["publishes no words that were changed after their Submit had failed", "Closed", null],
])("closing the review %s", async (_, typedAfterwards, published) => {
  mockSave.mockReset().mockRejectedValueOnce(new Error("lost")).mockResolvedValue({});
  const reservation = { id: "stay", review } as unknown as ReviewedReservation;
  const { result } = renderHook(useReview, {
    wrapper: ({ children }) => (
      <QueryCacheProvider>
        <ReviewProvider reservation={reservation} source="reservations">
          {children}
        </ReviewProvider>
      </QueryCacheProvider>
    ),
  });
  act(() => result.current.setTypedFeedback("Closed at noon"));
  await act(() => result.current.submitFeedback().catch(() => {}));
  act(() => result.current.setTypedFeedback(typedAfterwards));
  await act(async () => result.current.settle());
  expect(mockSave).toHaveBeenCalledTimes(2);
  expect(mockSave).toHaveBeenLastCalledWith({
    input: expect.objectContaining({ feedback: published }),
  });
});
