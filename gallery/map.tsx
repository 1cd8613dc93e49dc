/*
 * Draws a map of London with 500 computed stores to try out many markers at once. A press on a
 * marker goes into state, the markers are rebuilt from it, and the caption prints it.
 */
import { Map } from "@tarvik/map/Map";
import type { MapMarker } from "@tarvik/map/types";
import { Caption } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useMemo, useState } from "react";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const london = { latitude: 51.51, longitude: -0.12 };
const sizes = ["small", "small", "small", "large"] as const;

/** As many as a crowded town may have; their places are the same at each visit. */
const places = Array.from({ length: 500 }, (_, index) => {
  // The angle grows by 2.4 radians per store, and the square root spreads the stores evenly over
  // the disc instead of crowding its centre. Store 0 has reach 0 and lies on the centre; store 125
  // has sqrt(0.25) * 0.05 = 0.025 degrees.
  const [turn, reach] = [index * 2.4, Math.sqrt(index / 500) * 0.05];
  return {
    latitude: london.latitude + Math.sin(turn) * reach,
    longitude: london.longitude + Math.cos(turn) * reach * 1.6,
  };
});

export default function MapPage() {
  const [pressed, setPressed] = useState("");
  // All markers are made anew when another one is pressed, and kept through other renders.
  const markers = useMemo(
    () =>
      places.map((coordinate, index): MapMarker => {
        // A string, so that it can equal the id held in pressed.
        const id = String(index);
        // Stores 3, 7, 11 and so on are large. The remainder stays within 0 to 3, so the fallback
        // only satisfies the type.
        const size = sizes[index % 4] ?? "small";
        const look = {
          size,
          isFocused: id === pressed,
          isFavorite: index % 9 === 0,
          isPale: index % 5 === 0,
        };
        return { id, coordinate, title: `Store ${id}`, look };
      }),
    [pressed],
  );
  return (
    <Page title="Map">
      <Case name="Map with 500 stores">
        <View style={tw`h-[640px]`}>
          <Map
            initialRegion={{ ...london, latitudeDelta: 0.1, longitudeDelta: 0.1 }}
            markers={markers}
            onPressMarker={setPressed}
            onSearchThisArea={() => setPressed("")}
            pin={london}
          />
        </View>
        <Caption testID="pressed">{pressed}</Caption>
      </Case>
    </Page>
  );
}
