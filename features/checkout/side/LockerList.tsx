import { View } from "react-native";

import { LockerPicker, LockerPickerSkeleton, type useLockerSelector } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Button } from "@tarvik/rn-components/Button";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  lockers: ReturnType<typeof useLockerSelector>;
  /** Called if no door is free and the customer looks for another store. */
  onFindOther?: () => void;
}

/** The locker sizes that are free, each with buttons to choose how many. */
export function LockerList({ lockers, onFindOther }: Props) {
  const { t } = useTranslation();
  const { availableLockerSizes, unavailableLockerSizes, lockersSelected, isReady } = lockers;
  if (!isReady) {
    return lockers.hasFailed ? (
      <LoadFailed onRetry={() => void lockers.retry()} />
    ) : (
      <LockerPickerSkeleton />
    );
  }
  const isFull = availableLockerSizes.length === 0;
  return (
    <View style={tw`gap-4`}>
      {availableLockerSizes.map(({ size, availability, ...card }) => (
        <LockerPicker
          key={size}
          {...card}
          available={availability}
          mode="pre-booking"
          onDecrement={() => lockers.handleDecrement(size)}
          onIncrement={() => lockers.handleIncrement(size)}
          quantity={lockersSelected.find(({ type }) => type === size)?.quantity ?? 0}
          size={size}
        />
      ))}
      {unavailableLockerSizes.length > 0 && (
        <Paragraph2 style={tw`text-center text-neutral-800`}>
          {isFull
            ? t("screen.lockerSelection.noneFree")
            : t("screen.lockerSelection.unavailableLockers")}
        </Paragraph2>
      )}
      {unavailableLockerSizes.length > 0 && isFull && onFindOther && (
        <Button onPress={onFindOther}>{t("screen.lockerSelection.findAnotherStore")}</Button>
      )}
    </View>
  );
}
