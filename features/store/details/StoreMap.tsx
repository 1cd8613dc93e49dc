import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import type { ParsedStorageSpot } from "@/features/booking";
import { POI_ZOOM_LEVEL } from "@tarvik/map/camera";
import { canDrawMap } from "@tarvik/map/canDrawMap";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { tw } from "@tarvik/theme/tw";

export const MAP_HEIGHT = 225;

// Without the map's code its place stays plain: everything else is there to read and to book.
const Map = lazyPart(async () => (await import("@tarvik/map/Map")).Map, null, null);

function useBoxStyle() {
  const { top } = useSafeAreaInsets();
  return [
    tw`w-full overflow-hidden bg-neutral-100 lg:rounded-xl`,
    // A build that can't draw maps keeps room for the back button.
    { height: top + (canDrawMap ? MAP_HEIGHT : 60) },
  ];
}

/** Where the store is. */
export function StoreMap({ store }: { store: ParsedStorageSpot }) {
  const style = useBoxStyle();
  const { latitude, longitude } = store.coordinates ?? {};
  const coordinate = latitude && longitude ? { latitude, longitude } : undefined;
  return (
    <View style={style}>
      {canDrawMap && coordinate && (
        <Map
          initialRegion={{ ...coordinate, ...POI_ZOOM_LEVEL }}
          // The page scrolls: a map that moves would catch the finger.
          liteMode
          markers={[
            {
              id: store.id,
              coordinate,
              title: store.nickname ?? "",
              look: { size: "large", isFocused: true },
            },
          ]}
          style={tw`flex-1`}
        />
      )}
    </View>
  );
}

export function MapSkeleton() {
  return <View style={useBoxStyle()} />;
}
