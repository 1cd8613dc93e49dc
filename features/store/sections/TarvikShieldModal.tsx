import { useTarvikGlobalValues } from "@tarvik/i18n/globalValues";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { FeatureList } from "@tarvik/rn-components/FeatureList";
import { CancellationIllustration } from "@tarvik/rn-components/illustrations/CancellationIllustration";
import { ProtectionIllustration } from "@tarvik/rn-components/illustrations/ProtectionIllustration";
import { SupportIllustration } from "@tarvik/rn-components/illustrations/SupportIllustration";
import { notFalsy } from "@tarvik/utils/notFalsy";

import { InfoModal, type ModalProps } from "./InfoModal";

interface TarvikShieldModalProps extends ModalProps {
  /** Opened from the explanation of the service fee. */
  isServiceFee?: boolean;
}

const picture = { width: 64, height: 64 };

/** Explains how bags are protected. */
export function TarvikShieldModal({ isServiceFee = false, ...modalProps }: TarvikShieldModalProps) {
  const { t } = useTranslation();
  const { tarvikShieldProtection: insuranceCoverage } = useTarvikGlobalValues();
  return (
    <InfoModal
      {...modalProps}
      button={t("cmp.tarvikShield.modal.great")}
      name={isServiceFee ? "ServiceFeeModal" : "TarvikShieldModal"}
      title={t("cmp.tarvikShield.modal.titleV2")}
    >
      <FeatureList
        features={[
          {
            title: t("cmp.tarvikShield.modal.protection_v3", { insuranceCoverage }),
            description: t("cmp.tarvikShield.modal.protectionDescription_v4", {
              insuranceCoverage,
            }),
            illustration: <ProtectionIllustration />,
            illustrationStyle: picture,
          },
          {
            title: t("cmp.tarvikShield.modal.cancellation_v3"),
            description: t("cmp.tarvikShield.modal.cancellationDescription_v4"),
            illustration: <CancellationIllustration />,
            illustrationStyle: picture,
          },
          hasSupport() && {
            title: t("cmp.tarvikShield.modal.support"),
            description: t("cmp.tarvikShield.modal.supportDescription"),
            illustration: <SupportIllustration />,
            illustrationStyle: picture,
          },
        ].filter(notFalsy)}
      />
    </InfoModal>
  );
}
