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
/** Further out an area holds more than a search could show. */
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

/** Under the tiles, and in their place while they load. */
export const MAP_BACKGROUND_COLOR = "transparent";

/** Points that the camera keeps free at the map's edges. */
export interface EdgePadding {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** Two opposite corners, in either order. */
export type Corners = [Coordinates, Coordinates];

/** What a mounted map offers to those around it. */
export interface MapHandle {
  fitToCoordinates?: (
    coordinates: Corners,
    options?: { edgePadding?: Partial<EdgePadding>; animated?: boolean },
  ) => void;
  /** The visible area's north-east and south-west corners. */
  getBounds: () => Promise<Corners | undefined>;
  getZoom: () => Promise<number | undefined>;
}

/** The area that reaches as far as the level's deltas to each side of the point. */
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
