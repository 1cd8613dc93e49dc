import { useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import CalendarX from "lucide-react-native/icons/calendar-x";

import { useTranslation } from "@tarvik/i18n/useTranslation";

import { CancellationPolicyModal } from "./CancellationPolicyModal";
import { Section } from "./Section";

export function FreeCancellation({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Section
        description={t("cmp.cancellation.refundUpTo1HourBeforeDropOff")}
        icon={<CalendarX />}
        onPress={() => setIsOpen(true)}
        style={style}
        title={t("cmp.cancellation.title")}
      />
      <CancellationPolicyModal onDismiss={() => setIsOpen(false)} visible={isOpen} />
    </>
  );
}
