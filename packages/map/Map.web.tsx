// Runs the library when this file loads. Otherwise it would run while the map is drawn, and a slow
// phone couldn't react to presses until both are done.
import "leaflet";
import type L from "leaflet";
import {
  useDeferredValue,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { View } from "react-native";

import { tw } from "@tarvik/theme/tw";

import { createMap, fitTo, toRegion } from "./browser/createMap";
import { watchGestures } from "./browser/gestures";
import { createMarkerCanvas } from "./browser/markerCanvas";
import { placeCallout } from "./browser/placeCallout";
import {
  type Coordinates,
  coordinateToViewport,
  MAP_BACKGROUND_COLOR,
  MIN_ZOOM_LEVEL,
  standardizeEdgePadding,
  STREET_ZOOM_LEVEL,
} from "./camera";
import { SearchThisAreaButton } from "./SearchThisAreaButton";
import type { MapMarker, MapProps } from "./types";
import { useSearchThisArea } from "./useSearchThisArea";

type MarkerCanvas = ReturnType<typeof createMarkerCanvas>;

const noMarkers: MapMarker[] = [];

/**
 * The map in browsers. Leaflet and a canvas draw it, not React, which saves hundreds of elements.
 */
export function Map({ markers = noMarkers, pin, polylines, callout, ...props }: MapProps) {
  const { ref, mapPadding, region, SearchThisAreaButton: Button = SearchThisAreaButton } = props;
  const host = useRef<View>(null);
  const calloutBox = useRef<View>(null);
  const [mounted, setMounted] = useState<{
    map: L.Map;
    canvas: MarkerCanvas;
    gestures: ReturnType<typeof watchGestures>;
  }>();
  const { isElsewhere, follow, settle } = useSearchThisArea(props.onDrag);
  const position = useDevicePosition(props.showsUserLocation || props.followsUserLocation);

  const current = useRef(props);
  useLayoutEffect(() => {
    current.current = props;
  });

  useEffect(() => {
    const { initialRegion, liteMode = false, minZoomLevel = MIN_ZOOM_LEVEL } = current.current;
    const { map, remove } = createMap(host.current as unknown as HTMLElement, {
      region: current.current.region ?? initialRegion,
      isStatic: liteMode,
      minZoom: minZoomLevel,
      onReady: () => current.current.onMapReady?.(),
    });
    const canvas = createMarkerCanvas(map);
    const gestures = watchGestures(map);
    follow(toRegion(map), false);
    map.on("dragstart", () => current.current.onDragStart?.());
    map.on("moveend", () => follow(toRegion(map), gestures.isLast()));
    map.on("click", ({ containerPoint }) => {
      const marker = canvas.find(containerPoint);
      if (marker?.id === undefined || !current.current.onPressMarker) return;
      canvas.press(marker);
      const { id } = marker;
      requestAnimationFrame(() => setTimeout(() => current.current.onPressMarker?.(id)));
    });
    map.on("mousemove", ({ containerPoint }) => {
      const { title = "" } = canvas.find(containerPoint) ?? {};
      const element = map.getContainer();
      element.style.cursor = title && "pointer";
      element.title = title;
    });
    setMounted({ map, canvas, gestures });
    return () => {
      canvas.remove();
      remove();
    };
  }, [follow]);

  const { map, gestures } = mounted ?? {};
  useImperativeHandle(
    ref,
    () => ({
      fitToCoordinates: map
        ? (corners, { edgePadding, animated } = {}) =>
            fitTo(map, corners, standardizeEdgePadding(edgePadding), animated)
        : undefined,
      getBounds: async () => map && visibleCorners(map, current.current.mapPadding),
      getZoom: async () => map && Math.round(map.getZoom()),
      countGestures: gestures?.count,
    }),
    [map, gestures],
  );

  // Only now does `ref` work, and the callback may use it to move the camera.
  useEffect(() => {
    if (map) current.current.onMapReady?.();
  }, [map]);

  // Draw the markers in a step of their own, so that a slow phone can react to presses before it.
  // The camera can't wait: until it has moved, the map loads the tiles of another place.
  const canvas = useDeferredValue(mounted?.canvas);
  useLayoutEffect(() => {
    canvas?.show({ markers, pin, polylines, position });
  }, [canvas, markers, pin, polylines, position]);

  useEffect(() => {
    if (!map || !region) return;
    const { latitudeDelta, longitudeDelta } = region;
    const half = { zoom: 0, latitudeDelta: latitudeDelta / 2, longitudeDelta: longitudeDelta / 2 };
    fitTo(map, coordinateToViewport(region, half), standardizeEdgePadding());
  }, [map, region]);

  useEffect(() => {
    if (!map || !position || !props.followsUserLocation) return;
    const around = coordinateToViewport(position, STREET_ZOOM_LEVEL);
    fitTo(map, around, standardizeEdgePadding(), true);
  }, [map, position, props.followsUserLocation]);

  const calloutPlace = callout?.coordinate;
  useLayoutEffect(() => {
    if (!map || !calloutPlace) return;
    return placeCallout(map, calloutBox.current as unknown as HTMLElement, calloutPlace);
  }, [map, calloutPlace]);

  useEffect(() => {
    const marks = map?.getContainer().querySelector<HTMLElement>(".leaflet-control-attribution");
    if (marks) marks.style.marginBottom = `${mapPadding?.bottom ?? 0}px`;
  }, [map, mapPadding]);

  function searchThisArea() {
    if (!map) return;
    settle();
    props.onSearchThisArea?.(visibleCorners(map, mapPadding));
  }

  const offersArea =
    isElsewhere && props.onSearchThisArea && !props.loading && !props.isSearchThisAreaButtonHidden;
  return (
    <View
      ref={host}
      style={[tw`flex-1 overflow-hidden`, { backgroundColor: MAP_BACKGROUND_COLOR }, props.style]}
    >
      {callout && map && (
        <View ref={calloutBox} style={tw`absolute left-0 top-0 z-10`}>
          {callout.element}
        </View>
      )}
      {offersArea && <Button customSpacing={props.customSpacing} onPress={searchThisArea} />}
      {props.loading && props.loadingComponent}
    </View>
  );
}

function visibleCorners(map: L.Map, padding: MapProps["mapPadding"]) {
  const { top, right, bottom, left } = standardizeEdgePadding(padding);
  const { x, y } = map.getSize();
  const northEast = map.containerPointToLatLng([x - right, top]);
  const southWest = map.containerPointToLatLng([left, y - bottom]);
  const toPlace = ({ lat, lng }: L.LatLng) => ({ latitude: lat, longitude: lng });
  return [toPlace(northEast), toPlace(southWest)] as [Coordinates, Coordinates];
}

/** Switch this on only if people have allowed it already. Otherwise, the browser would ask them. */
function useDevicePosition(isShown = false) {
  const [position, setPosition] = useState<Coordinates>();
  useEffect(() => {
    if (!isShown || !navigator.geolocation) return;
    const watch = navigator.geolocation.watchPosition(
      ({ coords: { latitude, longitude } }) => setPosition({ latitude, longitude }),
      () => setPosition(undefined),
    );
    return () => navigator.geolocation.clearWatch(watch);
  }, [isShown]);
  return isShown ? position : undefined;
}
