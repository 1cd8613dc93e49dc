import { renderHook } from "@testing-library/react-native";

import { useExternalReview } from "./useExternalReview";

const mockStore = { id: "S1", gmbLocationPlaceId: "place" };
let mockListed: string;
jest.mock("./ReviewProvider", () => ({
  useReview: () => ({ reservation: { id: "R1", store: mockStore } }),
}));
jest.mock("@/features/reservation", () => ({
  useMaybeReservation: () => ({
    reservation: { id: "R1", store: { ...mockStore, gmbExternalId: "listing" } },
  }),
}));
jest.mock("@tarvik/flags/useConfigValue", () => ({
  // Only the list of stores is empty by default.
  useConfigValue: ({ defaultValue }: { defaultValue: string }) => [
    defaultValue || mockListed,
    true,
  ],
}));

test.each([
  ["listed", "S0,S1", "placeid=listing"],
  ["not listed", "S0", "placeid=place"],
])("a store that is %s for its other Google page is reviewed at: %s", (_, listed, address) => {
  mockListed = listed;
  expect(renderHook(useExternalReview).result.current?.url).toContain(address);
});
