export interface MapsTarget {
  latitude: number;
  longitude: number;
  name?: string;
  placeId?: string;
  /** Leads to the coordinates, whatever the place's name and id say. */
  forceLatLon: boolean;
}
