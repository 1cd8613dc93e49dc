import type L from "leaflet";

/** Finds out whether a person or the app has moved the map. Leaflet's own events don't tell. */
export function watchGestures(map: L.Map) {
  let isGesture = false;
  const begin = () => (isGesture = true);
  const element = map.getContainer();
  map.on("dragstart", begin);
  element.addEventListener("wheel", begin, { passive: true });
  element.addEventListener("dblclick", begin);
  element.addEventListener("touchmove", ({ touches }) => touches.length > 1 && begin());
  return {
    /** Whether a person has made the last movement. Call this once whenever one has ended. */
    take() {
      const wasGesture = isGesture;
      isGesture = false;
      return wasGesture;
    },
  };
}
