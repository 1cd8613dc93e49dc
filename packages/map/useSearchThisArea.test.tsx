import { act, renderHook } from "@testing-library/react-native";

import { useSearchThisArea } from "./useSearchThisArea";

const region = { latitude: 50, longitude: 4, latitudeDelta: 0.01, longitudeDelta: 0.01, zoom: 14 };
const further = { ...region, latitude: 50.0021 };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test("a drag away from where the app has put the camera offers a search there", () => {
  const onDrag = jest.fn();
  const { result } = renderHook(() => useSearchThisArea(onDrag));
  const move = (to: typeof region, isGesture: boolean) =>
    act(() => {
      result.current.follow(to, isGesture);
      jest.advanceTimersByTime(150);
    });

  move(region, false);
  move({ ...region, latitude: 50.0015 }, true);
  expect(result.current.isElsewhere).toBe(false);
  move(further, true);
  expect(result.current.isElsewhere).toBe(true);
  expect(onDrag).toHaveBeenLastCalledWith(further);

  // After a search, drags are compared with the place that was searched.
  act(() => result.current.settle());
  expect(result.current.isElsewhere).toBe(false);
  move(region, true);
  expect(result.current.isElsewhere).toBe(true);

  move({ ...region, latitude: 12 }, false);
  expect(result.current.isElsewhere).toBe(false);
  move({ ...region, latitude: 30, zoom: 8.9 }, true);
  expect(result.current.isElsewhere).toBe(false);
});
