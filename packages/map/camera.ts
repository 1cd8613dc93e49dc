/** In degrees. */
export interface Coordinates {
  latitude: number;
  longitude: number;
}

export interface ZoomLevel {
  zoom: number;
  /** In degrees. */
  latitudeDelta: number;
  longitudeDelta: number;
}

/** What a camera shows: the middle and the spans around it. */
export interface MapRegion extends Coordinates {
  latitudeDelta: number;
  longitudeDelta: number;
  zoom?: number;
}

const zoomLevel = (zoom: number, delta: number): ZoomLevel => ({
  zoom,
  latitudeDelta: delta,
  longitudeDelta: delta,
});

export const MIN_ZOOM_LEVEL = 4;
/** If the map is zoomed out further than this, it shows more stores than a search can find. */
export const MIN_SEARCHABLE_ZOOM_LEVEL = 9;
export const CITY_ZOOM_LEVEL = zoomLevel(11, 0.03);
export const STREET_ZOOM_LEVEL = zoomLevel(15, 0.003);
export const POI_ZOOM_LEVEL = zoomLevel(17, 0.0016);
export const STORE_ZOOM_LEVEL = zoomLevel(18, 0.0016);

export const DEFAULT_REGION: MapRegion = {
  latitude: 43.445703,
  longitude: -39.262446,
  ...CITY_ZOOM_LEVEL,
};

/** The colour that is seen while the tiles load. */
export const MAP_BACKGROUND_COLOR = "transparent";

/** In points: how much space to keep free at the map's edges. */
export interface EdgePadding {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** Two opposite corners, in either order. */
export type Corners = [Coordinates, Coordinates];

/** What other components can do with a map through its `ref`. */
export interface MapHandle {
  fitToCoordinates?: (
    coordinates: Corners,
    options?: { edgePadding?: Partial<EdgePadding>; animated?: boolean },
  ) => void;
  /** The visible area's north-east and south-west corners. */
  getBounds: () => Promise<Corners | undefined>;
  getZoom: () => Promise<number | undefined>;
  /** How many times people have moved the map themselves. */
  countGestures?: () => number;
}

/** The area around a point that extends by the level's deltas to each side. */
export function coordinateToViewport(
  { latitude, longitude }: Coordinates,
  { latitudeDelta, longitudeDelta }: ZoomLevel,
): Corners {
  return [
    { latitude: latitude - latitudeDelta, longitude: longitude - longitudeDelta },
    { latitude: latitude + latitudeDelta, longitude: longitude + longitudeDelta },
  ];
}

export function standardizeEdgePadding({
  top = 0,
  right = 0,
  bottom = 0,
  left = 0,
}: Partial<EdgePadding> = {}): EdgePadding {
  return { top, right, bottom, left };
}
