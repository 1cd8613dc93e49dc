import type { ReactNode } from "react";
import { View, type ViewStyle } from "react-native";

import { useReservationManagement } from "@/features/reservation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";

// Browsers would still let the keyboard into what is only transparent.
const hidden = { visibility: "hidden", opacity: 0 } as ViewStyle;

interface Props {
  /** Says so here when it can't be found out who looks; one place of a page is enough. */
  hasRetry?: boolean;
  children: ReactNode;
}

/** While it is open who looks, the room is kept, so that nothing below jumps. */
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
