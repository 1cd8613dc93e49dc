import type { ReactNode } from "react";
import { ScrollView, useWindowDimensions, View } from "react-native";

import { tw } from "@tarvik/theme/tw";

/** A calendar with its time lists beside it takes this much. */
const WIDE = 960;

/** Whether two parts of a screen fit beside each other. */
export const useIsWide = () => useWindowDimensions().width >= WIDE;

interface Props {
  first: ReactNode;
  second: ReactNode;
  /** Both begin at the top; otherwise they stand in the middle. */
  atTop?: boolean;
  /** The first one takes less than half of the width. */
  isUneven?: boolean;
}

/** The two parts of a screen: one above the other on a tablet that stands upright. */
export function Columns({ first, second, atTop = false, isUneven = false }: Props) {
  const isWide = useIsWide();
  const direction = isWide ? `flex-row ${atTop ? "items-start" : "items-center"}` : "";
  return (
    <ScrollView
      contentContainerStyle={tw`grow gap-10 ${direction} ${isWide || atTop ? "" : "justify-center"}`}
    >
      <View style={isWide && (isUneven ? tw`w-5/12` : tw`flex-1`)}>{first}</View>
      <View style={isWide && tw`flex-1`}>{second}</View>
    </ScrollView>
  );
}
