import type { ReactNode } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { GeolocationIllustration } from "@tarvik/rn-components/illustrations/GeolocationIllustration";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface GeolocationPromptModalProps {
  title: string;
  subtitle: string;
  image?: ReactNode;
  visible: boolean;
  loading: boolean;
  onPress: () => void;
  onDismiss: () => void;
}

/** Says what the location is good for, before the system asks for it. */
export function GeolocationPromptModal({
  title,
  subtitle,
  image = <GeolocationIllustration height={224} width={224} />,
  visible,
  loading,
  onPress,
  onDismiss,
}: GeolocationPromptModalProps) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      actions={
        <Button loading={loading} onPress={onPress}>
          {t("cmp.geolocationPrompt.ctaV2")}
        </Button>
      }
      content={
        <>
          {image}
          <Title4 level={2} style={tw`mt-4 text-center text-black`}>
            {title}
          </Title4>
          <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>{subtitle}</Paragraph1>
        </>
      }
      contentStyle={tw`items-center pb-2 pt-8`}
      hideHeader
      name="GeolocationPrompt"
      onDismiss={onDismiss}
      visible={visible}
    />
  );
}
