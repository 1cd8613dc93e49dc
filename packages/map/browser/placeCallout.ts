import L from "leaflet";

import type { Coordinates } from "../camera";

/** In pixels, from a store's place to its callout. */
const DISTANCE = 30;
const EDGE = 12;

/**
 * Keeps an element above or below a place on the map, and inside the map. Returns a function that
 * ends this.
 */
export function placeCallout(map: L.Map, box: HTMLElement, { latitude, longitude }: Coordinates) {
  const place = L.latLng(latitude, longitude);

  function put({ x, y }: L.Point) {
    const size = map.getSize();
    const within = (value: number, room: number) => Math.max(EDGE, Math.min(value, room - EDGE));
    const left = within(x - box.offsetWidth / 2, size.x - box.offsetWidth);
    const above = y - DISTANCE - box.offsetHeight;
    // High up on the map there is no room above the place, and the callout would cover it.
    const top = within(above < EDGE ? y + DISTANCE : above, size.y - box.offsetHeight);
    box.style.transform = `translate(${Math.round(left)}px, ${Math.round(top)}px)`;
  }

  const follow = () => {
    box.style.transition = "";
    put(map.latLngToContainerPoint(place));
  };
  // Use the same transition as the tiles, so that both move together.
  const followZoom = ({ center, zoom }: L.ZoomAnimEvent) => {
    box.style.transition = "transform 0.25s cubic-bezier(0, 0, 0.25, 1)";
    const toCenter = map.project(place, zoom).subtract(map.project(center, zoom));
    put(toCenter.add(map.getSize().divideBy(2)));
  };

  follow();
  const observer = new ResizeObserver(follow);
  observer.observe(box);
  map.on("move zoom resize", follow);
  map.on("zoomanim", followZoom);
  return () => {
    observer.disconnect();
    map.off("move zoom resize", follow);
    map.off("zoomanim", followZoom);
  };
}
