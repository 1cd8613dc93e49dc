import L from "leaflet";

import { Config } from "@tarvik/config/config";

import type { Corners, EdgePadding, MapRegion } from "../camera";
import { toCorners } from "../region";
import { addStyles } from "./styles";

export const toBounds = (corners: Corners) =>
  L.latLngBounds(corners.map(({ latitude, longitude }) => L.latLng(latitude, longitude)));

export function fitTo(
  map: L.Map,
  corners: Corners,
  { top, right, bottom, left }: EdgePadding,
  animated = false,
) {
  // What is covered on all sides leaves no room to fit anything into.
  const size = map.getSize();
  const hasRoom = left + right < size.x && top + bottom < size.y;
  map.fitBounds(toBounds(corners), {
    ...(hasRoom && { paddingTopLeft: [left, top], paddingBottomRight: [right, bottom] }),
    animate: animated,
  });
}

export function toRegion(map: L.Map) {
  const { lat, lng } = map.getCenter();
  const bounds = map.getBounds();
  return {
    latitude: lat,
    longitude: lng,
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
    zoom: map.getZoom(),
  };
}

interface Options {
  region: MapRegion;
  isStatic: boolean;
  minZoom: number;
  onReady?: () => void;
}

/** A map in an element of its own, which React never touches. */
export function createMap(host: HTMLElement, { region, isStatic, minZoom, onReady }: Options) {
  addStyles();
  const element = document.createElement("div");
  host.prepend(element);
  const map = L.map(element, {
    attributionControl: false,
    boxZoom: !isStatic,
    doubleClickZoom: !isStatic,
    dragging: !isStatic,
    // Whoever uses the keyboard finds every store in the list.
    keyboard: false,
    minZoom,
    scrollWheelZoom: !isStatic,
    touchZoom: !isStatic,
    zoomControl: false,
    // Whole steps would show up to four times the area that a search asks for.
    zoomSnap: 0.25,
  });
  map.fitBounds(toBounds(toCorners(region)), { animate: false });

  const { url, attribution } = Config.mapTiles;
  if (url) {
    const tiles = L.tileLayer(url, { maxZoom: 19, attribution, updateWhenZooming: false }).addTo(
      map,
    );
    if (onReady) tiles.once("load", onReady);
    if (attribution) L.control.attribution({ prefix: false }).addTo(map);
  }

  const observer = new ResizeObserver(() => {
    // A screen that lies under another has no size: drawn for that, the map would hold it up.
    if (element.offsetWidth) map.invalidateSize({ pan: false });
  });
  observer.observe(element);
  return {
    map,
    remove() {
      observer.disconnect();
      map.remove();
      element.remove();
    },
  };
}
