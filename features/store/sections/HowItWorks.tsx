import { useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import CircleHelp from "lucide-react-native/icons/circle-question-mark";

import { useTranslation } from "@tarvik/i18n/useTranslation";

import { HowItWorksModal } from "./HowItWorksModal";
import { Section } from "./Section";

interface HowItWorksProps {
  isLocker: boolean;
  style?: StyleProp<ViewStyle>;
}

export function HowItWorks({ isLocker, style }: HowItWorksProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Section
        description={t("cmp.howItWorks.description")}
        icon={<CircleHelp />}
        onPress={() => setIsOpen(true)}
        style={style}
        title={t("cmp.howItWorks.titleV3")}
      />
      <HowItWorksModal isLocker={isLocker} onDismiss={() => setIsOpen(false)} visible={isOpen} />
    </>
  );
}
