import type L from "leaflet";

/** Whether a person or the app moves the map: Leaflet tells the same about both. */
export function watchGestures(map: L.Map) {
  let isGesture = false;
  const begin = () => (isGesture = true);
  const element = map.getContainer();
  map.on("dragstart", begin);
  element.addEventListener("wheel", begin, { passive: true });
  element.addEventListener("dblclick", begin);
  element.addEventListener("touchmove", ({ touches }) => touches.length > 1 && begin());
  return {
    /** Answers for the movement that has just ended. */
    take() {
      const wasGesture = isGesture;
      isGesture = false;
      return wasGesture;
    },
  };
}
