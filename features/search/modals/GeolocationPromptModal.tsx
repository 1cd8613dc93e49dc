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
  buttonText?: string;
  visible: boolean;
  loading: boolean;
  onPress: () => void;
  onDismiss: () => void;
}

/** Explains why the app needs the location, before the system asks for permission. */
export function GeolocationPromptModal({
  title,
  subtitle,
  image = <GeolocationIllustration height={224} width={224} />,
  buttonText,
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
          {buttonText ?? t("cmp.geolocationPrompt.ctaV2")}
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
