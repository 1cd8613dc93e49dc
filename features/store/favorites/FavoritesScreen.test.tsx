import { act, fireEvent, render, screen } from "@testing-library/react-native";

import { ProductType } from "@/api/enums";
import { useBasket } from "@/features/booking";
import { useFavoriteStores } from "@/features/customer";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";

import { FavoritesScreen } from "./FavoritesScreen";

jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);
const mockNavigation = { navigate: jest.fn() };
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => mockNavigation,
}));
jest.mock("@tarvik/navigation/useRouteParams", () => ({ useRouteParams: () => ({ params: {} }) }));
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("@/features/tab-bar/BottomBar", () => ({ BottomBar: () => null }));

const empty = "Your favorite drop off spots will show up here";
const request = jest.spyOn(globalThis, "fetch");

const reply = (...ids: string[]) =>
  Response.json({
    data: { stores: { edges: ids.map((id) => ({ node: { id, nickname: `Store ${id}` } })) } },
  });

beforeEach(() => {
  for (const level of ["info", "warn", "error"] as const) {
    jest.spyOn(console, level).mockImplementation(() => {});
  }
});
afterEach(() => queryCacheClient.clear());

function show(...stores: string[]) {
  useFavoriteStores.setState({ stores });
  render(
    <IcuTranslatorProvider>
      <QueryCacheProvider>
        <FavoritesScreen />
      </QueryCacheProvider>
    </IcuTranslatorProvider>,
  );
}

test("all favourites show, and a removed one leaves at once", async () => {
  const ids = Array.from({ length: 12 }, (_, index) => `S${index}`);
  request.mockImplementation(async () => reply(...ids));
  show(...ids);
  expect(screen.queryByText(empty)).toBeNull();
  expect(await screen.findByText("Store S0 Storage Spot")).toBeVisible();
  expect(String(request.mock.calls[0]![1]?.body)).toContain('"first":12');

  fireEvent.press(screen.getAllByRole("button", { name: "Remove favorite store" })[0]!);
  expect(screen.queryByText("Store S0 Storage Spot")).toBeNull();
  act(() => useFavoriteStores.setState({ stores: [] }));
  expect(screen.getByText(empty)).toBeVisible();
});

test("favourites that don't load are not forgotten", async () => {
  request.mockImplementation(async () => Response.json({ errors: [{ message: "unknown" }] }));
  show("S1");
  const retry = await screen.findByText("Try again", {}, { timeout: 4000 });
  expect(screen.queryByText(empty)).toBeNull();
  request.mockImplementation(async () => reply("S1"));
  fireEvent.press(retry);
  expect(await screen.findByText("Store S1 Storage Spot")).toBeVisible();
});

test("a card is pale if its store is closed by the store's own clock", async () => {
  const open = { openTime: "00:00:00", closeTime: "00:00:00" };
  const openingHours = [0, 1, 2, 3, 4, 5, 6].map((dayOfWeek) => ({ dayOfWeek, ...open }));
  const nodes = [
    { id: "open", displayStatus: "CLOSED", openingHours },
    { id: "closed", displayStatus: "OPEN", openingHours: [] },
  ];
  const stores = { edges: nodes.map((node) => ({ node })) };
  request.mockImplementation(async () => Response.json({ data: { stores } }));
  show("open", "closed");
  expect(await screen.findByTestId("store-closed")).toHaveStyle({ opacity: 0.8 });
  expect(screen.getByTestId("store-open")).not.toHaveStyle({ opacity: 0.8 });
});

test("a favourite that no longer exists leaves no loading card behind", async () => {
  request.mockImplementation(async () => reply());
  show("S1");
  expect(await screen.findByText(empty)).toBeVisible();
});

test("a favourite opens with the bags that were chosen", async () => {
  useBasket.getState().setBasket({ isLoading: false });
  useBasket.getState().updateProducts([{ type: ProductType.BagStandard, quantity: 4 }]);
  request.mockImplementation(async () => reply("S1"));
  show("S1");
  fireEvent.press(await screen.findByText("Store S1 Storage Spot"));
  expect(mockNavigation.navigate).toHaveBeenCalledWith(
    AppRoute.Location,
    expect.objectContaining({ locationId: "S1", bags: 4, standardBags: 4 }),
  );
});
