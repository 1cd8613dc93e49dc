import type { ReactNode } from "react";
import { View } from "react-native";

import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

const SIZE = 74;
const STROKE = 4.75;
const RADIUS = 19;

const corners = [
  { top: 0, left: 0, borderTopWidth: STROKE, borderLeftWidth: STROKE, borderTopLeftRadius: RADIUS },
  {
    ...{ top: 0, right: 0, borderTopWidth: STROKE, borderRightWidth: STROKE },
    borderTopRightRadius: RADIUS,
  },
  {
    ...{ bottom: 0, left: 0, borderBottomWidth: STROKE, borderLeftWidth: STROKE },
    borderBottomLeftRadius: RADIUS,
  },
  {
    ...{ bottom: 0, right: 0, borderBottomWidth: STROKE, borderRightWidth: STROKE },
    borderBottomRightRadius: RADIUS,
  },
] as const;

/** Marks the four corners around a code, like the window of a scanner. */
export function CorneredView({ children }: { children: ReactNode }) {
  const mark = { width: SIZE, height: SIZE, borderColor: theme.color("mint-600") };
  return (
    <View style={[tw`mt-6 items-center bg-white`, { padding: 22 }]}>
      {corners.map((corner, index) => (
        <View key={index} style={[tw`absolute`, mark, corner]} />
      ))}
      {children}
    </View>
  );
}
