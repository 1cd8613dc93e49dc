import { memo, useImperativeHandle, useLayoutEffect, useRef } from "react";
import { type LayoutChangeEvent, Text, View } from "react-native";
import MapView, {
  Callout,
  Marker as PlatformMarker,
  Polyline,
  PROVIDER_GOOGLE,
} from "react-native-maps";

import { Config } from "@tarvik/config/config";
import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";
import { tw } from "@tarvik/theme/tw";

import {
  coordinateToViewport,
  MAP_BACKGROUND_COLOR,
  type MapRegion,
  MIN_ZOOM_LEVEL,
  standardizeEdgePadding,
  STREET_ZOOM_LEVEL,
} from "./camera";
import { canDrawMap } from "./canDrawMap";
import { getAddedPadding } from "./edgePadding";
import { DEFAULT_GOOGLE_MAP_STYLE } from "./mapStyle";
import { opacityOf, rankOf } from "./markerDrawing";
import { markerImage, pinImage } from "./markerImages";
import { toCorners, zoomOf } from "./region";
import { SearchThisAreaButton } from "./SearchThisAreaButton";
import type { MapMarker, MapProps } from "./types";
import { useSearchThisArea } from "./useSearchThisArea";

const middle = { x: 0.5, y: 0.5 };
const noMarkers: MapMarker[] = [];

export function Map(props: MapProps) {
  // A build without a key for the map service would crash here.
  return canDrawMap ? <PlatformMap {...props} /> : <View style={[tw`flex-1`, props.style]} />;
}

function PlatformMap({ ref, markers = noMarkers, onPressMarker, pin, ...props }: MapProps) {
  const { SearchThisAreaButton: Button = SearchThisAreaButton, liteMode = false } = props;
  const view = useRef<MapView>(null);
  const size = useRef({ width: 0, height: 0 });
  /** The visible region. The map reports it whenever it has stopped moving. */
  const shown = useRef<MapRegion>(undefined);
  const firstZoom = useRef(props.initialRegion.zoom);
  const gestures = useRef(0);
  const ownPadding = useRef(props.mapPadding);
  useLayoutEffect(() => {
    ownPadding.current = props.mapPadding;
  }, [props.mapPadding]);
  const { isElsewhere, follow, settle } = useSearchThisArea(props.onDrag);

  useImperativeHandle(ref, () => {
    return {
      fitToCoordinates(corners, { edgePadding, animated = false } = {}) {
        // Fitting a map that has no size yet crashes the app.
        if (!size.current.width) return;
        view.current?.fitToCoordinates(corners, {
          edgePadding: getAddedPadding(edgePadding, ownPadding.current, size.current),
          animated,
        });
      },
      getBounds: async () => shown.current && toCorners(shown.current),
      async getZoom() {
        const camera = await view.current?.getCamera().catch(() => undefined);
        const zoom = camera && (camera.zoom ?? firstZoom.current);
        return zoom === undefined ? undefined : Math.round(zoom);
      },
      countGestures: () => gestures.current,
    };
  }, []);

  function followGesture(region: MapRegion, isGesture = false) {
    shown.current = region;
    follow({ ...region, zoom: zoomOf(region, size.current.width) }, isGesture);
  }

  function searchThisArea() {
    if (!shown.current) return;
    settle();
    props.onSearchThisArea?.(toCorners(shown.current));
  }

  const offersArea =
    isElsewhere && props.onSearchThisArea && !props.loading && !props.isSearchThisAreaButtonHidden;
  return (
    <View
      style={[tw`flex-1 overflow-hidden`, { backgroundColor: MAP_BACKGROUND_COLOR }, props.style]}
    >
      <MapView
        ref={view}
        customMapStyle={(props.googleMapStyle as never) ?? DEFAULT_GOOGLE_MAP_STYLE}
        googleMapId={props.mapId ?? (Config.googleMaps.mapId || undefined)}
        initialRegion={props.initialRegion}
        liteMode={liteMode}
        loadingBackgroundColor={MAP_BACKGROUND_COLOR}
        loadingIndicatorColor={MAP_BACKGROUND_COLOR}
        mapPadding={props.mapPadding}
        minZoomLevel={props.minZoomLevel ?? MIN_ZOOM_LEVEL}
        moveOnMarkerPress={props.moveOnMarkerPress ?? false}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => {
          size.current = nativeEvent.layout;
        }}
        onMapLoaded={props.onMapReady}
        onMapReady={props.onMapReady}
        onRegionChangeComplete={(region, { isGesture }) => followGesture(region, isGesture)}
        onRegionChangeStart={(_, { isGesture }) => {
          if (!isGesture) return;
          gestures.current += 1;
          props.onDragStart?.();
        }}
        onUserLocationChange={({ nativeEvent: { coordinate } }) => {
          if (!coordinate || !props.followsUserLocation) return;
          view.current?.fitToCoordinates(coordinateToViewport(coordinate, STREET_ZOOM_LEVEL), {
            edgePadding: standardizeEdgePadding(),
            animated: true,
          });
        }}
        provider={isDevelopmentHost ? undefined : PROVIDER_GOOGLE}
        region={props.region}
        rotateEnabled={!liteMode}
        scrollEnabled={!liteMode}
        showsBuildings={false}
        showsCompass={false}
        showsMyLocationButton={false}
        showsTraffic={false}
        showsUserLocation={props.showsUserLocation}
        style={tw`absolute inset-0`}
        toolbarEnabled={false}
        zoomControlEnabled={props.zoomControlEnabled ?? false}
        zoomEnabled={!liteMode}
      >
        {props.polylines?.map((line, index) => (
          <Polyline key={index} coordinates={line} />
        ))}
        {pin && (
          <PlatformMarker
            // The platform doesn't move a pin that it has drawn, so each place gets a new one.
            key={`pin-${pin.latitude},${pin.longitude}`}
            coordinate={pin}
            image={pinImage}
            tappable={false}
            tracksViewChanges={false}
            zIndex={0}
          />
        )}
        {markers.map((marker) => (
          <Marker key={marker.id} marker={marker} onPress={onPressMarker} />
        ))}
      </MapView>
      {offersArea && <Button customSpacing={props.customSpacing} onPress={searchThisArea} />}
      {props.loading && props.loadingComponent}
    </View>
  );
}

interface MarkerProps {
  marker: MapMarker;
  onPress?: (id: string) => void;
}

const Marker = memo(function Marker({ marker, onPress }: MarkerProps) {
  const { id, coordinate, title, look } = marker;
  return (
    <PlatformMarker
      anchor={middle}
      coordinate={coordinate}
      identifier={id}
      image={markerImage(look)}
      onPress={onPress && (() => onPress(id))}
      opacity={opacityOf(look)}
      title={title}
      tracksViewChanges={false}
      zIndex={rankOf(look)}
    >
      {/* This empty callout replaces the platform's own, which would show the title. */}
      <Callout tooltip>
        <Text style={tw`opacity-0`}> </Text>
      </Callout>
    </PlatformMarker>
  );
});
