export * from "./camera";
export { canDrawMap } from "./canDrawMap";
export { LazyMap } from "./LazyMap";
export { Map } from "./Map";
export { DEFAULT_GOOGLE_MAP_STYLE } from "./mapStyle";
export { coordinateToLatLng, isViewingTheSameArea } from "./region";
export type { MapMarker, MapProps, MarkerLook } from "./types";
export { useAdjustZoomToClosestMarkers } from "./useAdjustZoomToClosestMarkers";
