import type { ReactNode } from "react";
import { View, type ViewStyle } from "react-native";

import { useReservationManagement } from "@/features/reservation";

// Browsers would still let the keyboard into what is only transparent.
const hidden = { visibility: "hidden", opacity: 0 } as ViewStyle;

/** While it is open who looks, the room is kept, so that nothing below jumps. */
export function OwnerOnly({ children }: { children: ReactNode }) {
  const { isReservationOwner } = useReservationManagement();
  if (isReservationOwner === false) return null;
  const isOpen = isReservationOwner === null;
  return (
    <View
      aria-hidden={isOpen}
      importantForAccessibility={isOpen ? "no-hide-descendants" : "auto"}
      pointerEvents={isOpen ? "none" : "auto"}
      style={isOpen && hidden}
    >
      {children}
    </View>
  );
}
