import type { ReactNode, Ref } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { Coordinates, Corners, EdgePadding, MapHandle, MapRegion } from "./camera";

export interface MarkerLook {
  size: "large" | "medium" | "small";
  /** Drawn in the brand's colour, above all others. */
  isFocused?: boolean;
  isFavorite?: boolean;
  /** For a store that takes no bags now; the focus outweighs it. */
  isPale?: boolean;
}

export interface MapMarker {
  id: string;
  coordinate: Coordinates;
  title: string;
  look: MarkerLook;
}

export interface MapProps {
  ref?: Ref<MapHandle>;
  initialRegion: MapRegion;
  /** Moves the camera whenever it changes. */
  region?: MapRegion;
  /** Later ones lie above earlier ones of the same rank. */
  markers?: MapMarker[];
  onPressMarker?: (id: string) => void;
  /** The searched place. */
  pin?: Coordinates;
  polylines?: Coordinates[][];
  /** An element that stands above its place and stays inside the map; in browsers only. */
  callout?: { coordinate: Coordinates; element: ReactNode };
  /** A picture of a map: no gesture moves it. */
  liteMode?: boolean;
  onMapReady?: () => void;
  /** Gets the visible area; without it the button never shows. */
  onSearchThisArea?: (bounds: Corners) => void;
  isSearchThisAreaButtonHidden?: boolean;
  SearchThisAreaButton?: (props: { onPress: () => void; customSpacing?: number }) => ReactNode;
  /** How much lower the button stands, in points. */
  customSpacing?: number;
  loading?: boolean;
  loadingComponent?: ReactNode;
  showsUserLocation?: boolean;
  followsUserLocation?: boolean;
  moveOnMarkerPress?: boolean;
  minZoomLevel?: number;
  /** Keeps the map's own marks, such as who made it, clear of what covers its edges. */
  mapPadding?: EdgePadding;
  onDragStart?: () => void;
  /** The region after each gesture. */
  onDrag?: (region: MapRegion) => void;
  zoomControlEnabled?: boolean;
  /** Of the phone's map service. */
  mapId?: string;
  googleMapStyle?: object[];
  style?: StyleProp<ViewStyle>;
}
