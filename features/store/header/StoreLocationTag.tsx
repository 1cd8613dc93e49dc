import { type StyleProp, View, type ViewStyle } from "react-native";
import Footprints from "lucide-react-native/icons/footprints";
import MapPin from "lucide-react-native/icons/map-pin";

import { formatDistance } from "@tarvik/i18n/formatDistance";
import { useLocale, usePlaceTranslation } from "@tarvik/i18n/useTranslation";
import { BasicErrorBoundary } from "@tarvik/rn-app/ErrorBoundary";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Paragraph } from "@tarvik/rn-components/typography";
import { getWalkingTime } from "@tarvik/stores/getWalkingTime";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { getWalkingTimeInMinutes } from "@tarvik/utils/getWalkingTimeInMinutes";

/** In minutes. Nobody walks further than this with bags. */
const LONGEST_WALK = 30;
const NEARBY = 50_000;

/** Whether to show a distance. A distance of 0 means that it is unknown. */
export const isNearby = (distance: number | null | undefined): distance is number =>
  typeof distance === "number" && distance > 0 && distance < NEARBY;

interface StoreLocationTagProps {
  /** In metres. */
  distance: number;
  size?: "xs" | "sm";
  /** The place from which the distance was measured. */
  origin?: string;
  style?: StyleProp<ViewStyle>;
}

/** The walking time, such as "7 min", or the distance if that is too far to walk. */
export function StoreLocationTag(props: StoreLocationTagProps) {
  return (
    <BasicErrorBoundary
      expectedPotentialError="Browser's Intl.NumberFormat does not support distance units"
      FallbackComponent={Nothing}
    >
      <Distance {...props} />
    </BasicErrorBoundary>
  );
}

const Nothing = () => null;

function Distance({ distance, size = "xs", origin, style }: StoreLocationTagProps) {
  const { locale } = useLocale();
  const [translatePlace] = usePlaceTranslation();
  const isWalk = getWalkingTimeInMinutes(distance) < LONGEST_WALK;
  const Icon = isWalk ? Footprints : MapPin;
  const text = isWalk ? getWalkingTime(distance, locale) : formatDistance(distance, locale);
  return (
    <View style={[tw`max-w-full shrink flex-row items-center gap-1`, style]}>
      <Icon color={theme.color("neutral-800")} size={14} style={tw`shrink-0`} />
      <Paragraph size={size === "xs" ? 2 : 1} style={tw`shrink text-neutral-800`}>
        {origin ? `${text} → ${translatePlace(origin)}` : text}
      </Paragraph>
    </View>
  );
}

export function StoreLocationTagSkeleton({
  size = "xs",
  style,
}: Pick<StoreLocationTagProps, "size" | "style">) {
  return <Skeleton style={[tw`w-26 ${size === "xs" ? "h-3.5" : "h-4"}`, style]} />;
}
