import Check from "lucide-react-native/icons/check";
import { Fragment } from "react";
import { Pressable, View } from "react-native";

import type { RefundReason } from "@/api/enums";
import { BookingColumn, getTranslatedCancellationReason } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  reasons: readonly RefundReason[];
  reason: RefundReason | undefined;
  loading: boolean;
  canContinue: boolean;
  selectReason: (reason: RefundReason) => void;
  goBack: () => void;
  nextStep: () => void;
}

export function PickReason({
  reasons,
  reason,
  loading,
  canContinue,
  selectReason,
  goBack,
  nextStep,
}: Props) {
  const { t } = useTranslation();
  return (
    <BookingColumn
      onGoBack={goBack}
      actions={
        <Button color="red" disabled={!canContinue} loading={loading} onPress={nextStep}>
          {t("cmp.pickCancellationReason.continue")}
        </Button>
      }
    >
      <Title2 level={1} style={tw`mb-3 mt-5`}>
        {t("cmp.pickCancellationReason.why")}
      </Title2>
      <View accessibilityRole="radiogroup">
        {reasons.map((each, index) => (
          <Fragment key={each}>
            {index > 0 && <Separator />}
            <PickReasonSelect
              text={getTranslatedCancellationReason(each)}
              selected={each === reason}
              onPress={() => selectReason(each)}
            />
          </Fragment>
        ))}
      </View>
    </BookingColumn>
  );
}

interface SelectProps {
  text: string;
  selected: boolean;
  onPress: () => void;
}

export function PickReasonSelect({ text, selected, onPress }: SelectProps) {
  const color = selected ? "text-primary" : "text-black";
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-14 flex-row items-center justify-between gap-3 py-2`,
        pressed && tw`opacity-60`,
      ]}
    >
      <Paragraph1 style={tw`shrink ${color} ${selected ? "font-semibold" : ""}`}>{text}</Paragraph1>
      {selected && <Check {...tw`h-5 w-5 text-primary`} />}
    </Pressable>
  );
}
