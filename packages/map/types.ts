import type { ReactNode, Ref } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import type { Coordinates, Corners, EdgePadding, MapHandle, MapRegion } from "./camera";

export interface MarkerLook {
  size: "large" | "medium" | "small";
  /** Drawn in the brand's colour, above all others. */
  isFocused?: boolean;
  isFavorite?: boolean;
  /** Drawn half transparent, for a store that takes no bags now. A focused marker never is. */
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
  /** Where markers of the same kind overlap, later ones are drawn above earlier ones. */
  markers?: MapMarker[];
  onPressMarker?: (id: string) => void;
  /** The searched place. */
  pin?: Coordinates;
  polylines?: Coordinates[][];
  /** An element that is shown above a place. This works in browsers only. */
  callout?: { coordinate: Coordinates; element: ReactNode };
  /** Shows the map like a picture, which can't be moved or zoomed. */
  liteMode?: boolean;
  onMapReady?: () => void;
  /** Called with the visible area when the button is pressed. Without this, there is no button. */
  onSearchThisArea?: (bounds: Corners) => void;
  isSearchThisAreaButtonHidden?: boolean;
  SearchThisAreaButton?: (props: { onPress: () => void; customSpacing?: number }) => ReactNode;
  /** Moves the button down by this many points. */
  customSpacing?: number;
  loading?: boolean;
  loadingComponent?: ReactNode;
  showsUserLocation?: boolean;
  followsUserLocation?: boolean;
  moveOnMarkerPress?: boolean;
  minZoomLevel?: number;
  /** How much of the map is covered at its edges. The map's attribution stays clear of that. */
  mapPadding?: EdgePadding;
  onDragStart?: () => void;
  /** Called with the region after each gesture. */
  onDrag?: (region: MapRegion) => void;
  zoomControlEnabled?: boolean;
  /** The id of a map at the phone's map service. */
  mapId?: string;
  googleMapStyle?: object[];
  style?: StyleProp<ViewStyle>;
}
