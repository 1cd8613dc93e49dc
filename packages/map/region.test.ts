import type { Corners } from "./camera";
import { getAddedPadding } from "./edgePadding";
import { frameOfClosest, isViewingTheSameRegion, uncoveredPart } from "./region";

const region = { latitude: 50, longitude: 4, latitudeDelta: 0.01, longitudeDelta: 0.01 };

test.each([
  ["a small step both ways", { latitude: 50.0015, longitude: 4.0015 }, true],
  ["a step of just the limit", { latitude: 50.002 }, true],
  ["a step further north", { latitude: 50.0021 }, false],
  ["a step further west", { longitude: 3.9979 }, false],
  ["a little zoom", { latitudeDelta: 0.011 }, true],
  ["a zoom", { latitudeDelta: 0.0112 }, false],
])("after %s (%j), it is the same region: %s", (_, change, isSame) => {
  expect(isViewingTheSameRegion({ ...region, ...change }, region)).toBe(isSame);
});

const middle = { latitude: 48.85, longitude: 2.35 };
const around = (degrees: number): Corners => [
  { latitude: middle.latitude - degrees, longitude: middle.longitude - degrees },
  { latitude: middle.latitude + degrees, longitude: middle.longitude + degrees },
];
const at = (latitude: number, longitude: number, distance?: number) => ({
  coordinates: { latitude, longitude },
  distance,
});
const markers = [
  at(48.95, 2.35, 11_000),
  at(48.8, 2.36, 5600),
  at(48.87, 2.35, 2200),
  at(48.86, 2.33, 1800),
  at(48.85, 2.35),
];

test("the camera zooms out to the three closest markers, and keeps its middle", () => {
  const frame = frameOfClosest(middle, markers, around(0.001));
  expect(
    frame?.map(({ latitude, longitude }) => [latitude.toFixed(3), longitude.toFixed(3)]),
  ).toEqual([
    ["48.800", "2.370"],
    ["48.900", "2.330"],
  ]);
});

test("a marker under the list doesn't count as visible", () => {
  const cover = { top: 100, bottom: 500, height: 800 };
  const seen = uncoveredPart(around(0.03), cover);
  // The closest marker is in the middle of the map, which the list covers.
  const closest = [at(48.85, 2.35, 10)];
  expect(frameOfClosest(middle, closest, seen)).toBeDefined();
  expect(frameOfClosest(middle, closest, around(0.03))).toBeUndefined();
});

test.each([
  ["one of the closest markers is in view", markers, around(0.03)],
  ["there are no markers", [], around(0.001)],
  ["the map has no size yet", markers, around(0)],
  ["there is no map", markers, undefined],
])("the camera stays when %s", (_, list, bounds) => {
  expect(frameOfClosest(middle, list, bounds)).toBeUndefined();
});

test.each([
  ["all of it, on a map without any", { top: 100, bottom: 300 }, undefined, [100, 300]],
  ["only what the map lacks", { top: 100, bottom: 300 }, { bottom: 56 }, [100, 244]],
  ["nothing, if the map has more", {}, { bottom: 56 }, [0, 0]],
  ["nothing, if no room would be left", { top: 100, bottom: 500 }, { bottom: 56 }, [0, 0]],
])("to keep its edges free, the phone's map is asked for %s", (_, wanted, own, [top, bottom]) => {
  const added = getAddedPadding(wanted, own, { width: 300, height: 600 });
  expect(added).toEqual({ top, right: 0, bottom, left: 0 });
});
