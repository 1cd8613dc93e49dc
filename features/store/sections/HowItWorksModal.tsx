import { useTranslation } from "@tarvik/i18n/useTranslation";
import { CodeIllustration } from "@tarvik/rn-components/illustrations/CodeIllustration";
import { GeolocationIllustration } from "@tarvik/rn-components/illustrations/GeolocationIllustration";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { LockerIllustration } from "@tarvik/rn-components/illustrations/LockerIllustration";
import { StepList } from "@tarvik/rn-components/StepList";

import { InfoModal, type ModalProps } from "./InfoModal";

const picture = { width: 64, height: 64 };

/** Explains in three steps how people book and leave their bags. */
export function HowItWorksModal({ isLocker, ...modalProps }: ModalProps & { isLocker: boolean }) {
  const { t } = useTranslation();
  const lastStep = isLocker
    ? {
        title: t("cmp.howItWorksModal.goToTheStoreLocker"),
        description: t("cmp.howItWorksModal.goToTheStoreDescriptionLocker"),
        illustration: <LockerIllustration />,
      }
    : {
        title: t("cmp.howItWorksModal.goToTheStore"),
        description: t("cmp.howItWorksModal.goToTheStoreDescription"),
        illustration: <HandOverIllustration />,
      };
  return (
    <InfoModal
      {...modalProps}
      button={t("cmp.howItWorksModal.done")}
      name="HowItWorksModal"
      title={t("cmp.howItWorksModal.titleV3")}
    >
      <StepList
        avatarStyle={picture}
        steps={[
          {
            title: t("cmp.howItWorksModal.chooseALocation"),
            description: t("cmp.howItWorksModal.chooseALocationDescription"),
            illustration: <GeolocationIllustration />,
          },
          {
            title: t("cmp.howItWorksModal.bookOnline"),
            description: t("cmp.howItWorksModal.bookOnlineDescription"),
            illustration: <CodeIllustration />,
          },
          lastStep,
        ]}
      />
    </InfoModal>
  );
}
