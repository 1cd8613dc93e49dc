import { fireEvent, render, screen } from "@testing-library/react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { openLink } from "@tarvik/rn-app/openLink";

import { AppDownloadModal } from "./AppDownloadModal";

jest.mock("@/api/hooks", () => ({
  ...jest.requireActual<object>("@/api/hooks"),
  useGetRatingQuery: () => ({ data: undefined }),
}));
jest.mock("@tarvik/utils/getMobileWebOS", () => ({ getMobileWebOS: () => "android" }));
jest.mock("@tarvik/utils/app", () => ({
  ...jest.requireActual<object>("@tarvik/utils/app"),
  tarvikAppUrls: { ios: "", android: "https://play.example/tarvik" },
}));
jest.mock("@tarvik/rn-app/openLink", () => ({ openLink: jest.fn() }));

test("a phone's invitation to the app tells what has led there", () => {
  const track = jest.spyOn(Analytics, "track").mockReturnValue();
  render(<AppDownloadModal onDismiss={() => {}} />);
  fireEvent.press(screen.getByRole("button", { name: "Google Play" }));
  const link = new URL(jest.mocked(openLink).mock.calls[0]![0]);
  expect(link.pathname).toBe("/A49J/");
  expect(Object.fromEntries(link.searchParams)).toMatchObject({
    pid: "customer_app",
    c: "bc_new_download_app_modal",
  });
  expect(track.mock.calls.map(([name]) => name)).toEqual(
    expect.arrayContaining([
      "Download App on App Store CTA Pressed",
      "New Download App Modal CTA Pressed",
    ]),
  );
});
