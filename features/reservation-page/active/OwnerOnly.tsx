import type { ReactNode } from "react";
import { View, type ViewStyle } from "react-native";

import { useReservationManagement } from "@/features/reservation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";

// With `opacity` alone, a browser's keyboard focus could still reach what is hidden.
const hidden = { visibility: "hidden", opacity: 0 } as ViewStyle;

interface Props {
  /**
   * Shows an error here if the app can't find out who is looking. Set it at one place of a page
   * only.
   */
  hasRetry?: boolean;
  children: ReactNode;
}

/**
 * Shows its children only to the booking's owner. Until the app knows who is looking, it reserves
 * their room, so that nothing below jumps.
 */
export function OwnerOnly({ hasRetry = false, children }: Props) {
  const { isReservationOwner } = useReservationManagement();
  const profile = useFailedQuery("GetUserProfile");
  if (isReservationOwner === false) return null;
  const isOpen = isReservationOwner === null;
  if (isOpen && profile.hasFailed) {
    return hasRetry ? <LoadFailed onRetry={profile.retry} /> : null;
  }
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
