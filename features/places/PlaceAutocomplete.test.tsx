import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { AccessibilityInfo } from "react-native";

import { PlaceAutocomplete } from "./PlaceAutocomplete";
import { PlaceNotFoundError, usePlaceSearch } from "./placeSearch";

const station = { id: "den", title: "Union Station", subtitle: "Denver, USA" };
const unknown = "We don't know this place. Try another name or an address.";

const selectRecommendation = jest.fn(async () => true);
const searchByAddress = jest.fn((address: string) =>
  Promise.reject(new PlaceNotFoundError(address)),
);

test("searches the place that it suggests, and says when there is none", async () => {
  usePlaceSearch.setState({
    getPlacesPrediction: async (text) => (text.startsWith("union") ? [station] : []),
    selectRecommendation,
    searchByAddress,
  });
  const onSearch = jest.fn();
  const announce = jest.spyOn(AccessibilityInfo, "announceForAccessibility");
  render(<PlaceAutocomplete onSearch={onSearch} />);
  const field = screen.getByTestId("search-bar");

  fireEvent.changeText(field, "qwertz");
  expect(await screen.findByText(unknown)).toBeOnTheScreen();
  fireEvent(field, "submitEditing");
  await waitFor(() => expect(searchByAddress).toHaveBeenCalled());
  expect(await screen.findByText(unknown)).toBeOnTheScreen();
  expect(onSearch).not.toHaveBeenCalled();

  fireEvent.changeText(field, "union station denver");
  expect(await screen.findByText("Denver, USA")).toBeOnTheScreen();
  expect(screen.queryByText(unknown)).toBeNull();
  expect(announce).toHaveBeenLastCalledWith("Places found: 1");
  fireEvent(field, "submitEditing");
  await waitFor(() => expect(onSearch).toHaveBeenCalled());
  expect(selectRecommendation).toHaveBeenCalledWith(station, undefined);
});
