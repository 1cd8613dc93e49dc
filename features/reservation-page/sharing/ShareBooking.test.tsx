import { fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react-native";
import { Share } from "react-native";

import type { Reservation } from "@/features/booking";
import { useSharedReservation } from "@/features/reservation";

import { Analytics } from "@tarvik/analytics/analytics";

import { ShareBooking } from "./ShareBooking";

let mockReply: { deepLink: string } | undefined;
const mockQuestion = jest.fn();
jest.mock("@/api/hooks", () => ({
  ...jest.requireActual<object>("@/api/hooks"),
  useGetDeepLinkQuery: (variables: object) => {
    mockQuestion(variables);
    return { data: mockReply };
  },
}));
let mockParams: Record<string, string | string[]>;
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: mockParams }),
}));

const reservation = { id: "R1", user: { id: "U1", firstName: "Zoë & Tom" } } as Reservation;
let close: (action: string) => void;
const share = jest.spyOn(Share, "share");

beforeEach(() => {
  mockParams = {};
  mockReply = undefined;
  share.mockReset().mockReturnValue(
    new Promise((resolve) => {
      close = (action) => resolve({ action } as never);
    }),
  );
});

const sharedLink = () => {
  const [content] = share.mock.calls.at(-1)!;
  return new URL((content as { message: string }).message.split("\n\n")[1]!);
};

test("before the back end answers, the device makes a link that opens the shared view", async () => {
  const track = jest.spyOn(Analytics, "track").mockReturnValue();
  render(<ShareBooking reservation={reservation} />);
  const button = screen.getByRole("button", { name: "Share" });
  fireEvent.press(button);
  fireEvent.press(button);
  expect(share).toHaveBeenCalledTimes(1);
  expect(track.mock.calls).toEqual([["Share Reservation Button Pressed", { afterCheckIn: false }]]);

  const query = sharedLink().searchParams;
  for (const address of [query.get("deep_link_value"), query.get("af_web_dp")]) {
    const target = new URL(address!, "https://tarvik.example");
    expect(target.pathname).toBe("/s/confirmation/R1");
    expect(target.searchParams.getAll("utm_source")).toEqual(["share_reservation_link"]);
    expect(target.searchParams.get("friend")).toBe("Zoë & Tom");
  }
  // The link must not let its reader act as the owner.
  expect(sharedLink().href).not.toContain("U1");
  expect(mockQuestion).toHaveBeenLastCalledWith(
    expect.objectContaining({
      omitUserIdentifier: true,
      path: "/confirmation/R1?friend=Zo%C3%AB%20%26%20Tom&utm_source=share_reservation_link",
    }),
  );

  close(Share.dismissedAction);
  await waitFor(() => {
    fireEvent.press(button);
    expect(share).toHaveBeenCalledTimes(2);
  });
});

test("from a mail's share button it warns first", async () => {
  mockParams = { from: "share-from-email" };
  mockReply = { deepLink: "https://go.tarvik.example/abc" };
  render(<ShareBooking reservation={reservation} />);
  expect(share).not.toHaveBeenCalled();

  fireEvent.press(screen.getByText("I understand"));
  expect(sharedLink().href).toBe("https://go.tarvik.example/abc");
  close(Share.sharedAction);
  await waitFor(() => expect(screen.queryByText("I understand")).toBeNull());
});

const source = "share_reservation_link";
test.each([
  [source, true],
  [[source, source], true],
  ["newsletter", false],
])("a page whose source is %j is a shared view: %s", (utm_source, isShared) => {
  mockParams = { utm_source };
  expect(renderHook(() => useSharedReservation()).result.current.isSharedReservation).toBe(
    isShared,
  );
});
