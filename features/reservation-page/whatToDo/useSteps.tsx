import type { ComponentType } from "react";
import type { SvgProps } from "react-native-svg";

import { isLocker, isManualCICO, isUPSStore, type Reservation } from "@/features/booking";
import { getPendingDirectPaymentAmount } from "@/features/reservation";
import { Config } from "@tarvik/config/config";
import { hasOwnPage } from "@tarvik/config/hasOwnPage";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { openLink } from "@tarvik/rn-app/openLink";
import type { Feature } from "@tarvik/rn-components/FeatureList";
import { CodeIllustration } from "@tarvik/rn-components/illustrations/CodeIllustration";
import { GeolocationIllustration } from "@tarvik/rn-components/illustrations/GeolocationIllustration";
import { LockerIllustration } from "@tarvik/rn-components/illustrations/LockerIllustration";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

import { PayAtStoreIllustration } from "./PayAtStoreIllustration";

const step = (
  title: string,
  description: Feature["description"],
  Illustration: ComponentType<SvgProps>,
): Feature => ({
  title,
  description,
  illustration: <Illustration width={48} height={48} />,
  illustrationStyle: tw`h-12 w-12`,
});

/** Lists what the customer does at the store, step by step. */
export function useSteps(reservation: Reservation) {
  const lockerSteps = useLockerSteps();
  const storeSteps = useStoreSteps(reservation);
  return isLocker(reservation.checkInMethod) ? lockerSteps : storeSteps;
}

function useLockerSteps() {
  const { t } = useTranslation();
  const at = "screen.checkInHowItWorks.lockerSteps";
  return [
    step(
      t(`${at}.getToTheLocker.title`),
      t(`${at}.getToTheLocker.description`),
      GeolocationIllustration,
    ),
    step(t(`${at}.showYourQRCode.title`), t(`${at}.showYourQRCode.description`), CodeIllustration),
    step(
      t(`${at}.storeYourItems.title`),
      t(`${at}.storeYourItems.description2`),
      LockerIllustration,
    ),
  ];
}

function useStoreSteps(reservation: Reservation) {
  const { t } = useTranslation();
  const at = "screen.checkInHowItWorks.steps";
  const { store, currency } = reservation;
  const amount = getPendingDirectPaymentAmount(reservation);

  const identification =
    store && isUPSStore(store)
      ? step(t(`${at}.showYourCode.title`), <UPSInstructions />, CodeIllustration)
      : isManualCICO(reservation)
        ? step(
            t(`${at}.showYourQRCodeOrPin.title`),
            t(`${at}.showYourQRCodeOrPin.description`),
            CodeIllustration,
          )
        : step(
            t(`${at}.showYourBookingDetails.title`),
            t(`${at}.showYourBookingDetails.description`),
            SuccessIllustration,
          );
  const steps = [
    step(
      t(`${at}.tellYouHaveABooking.titleV2`),
      t(`${at}.tellYouHaveABooking.description`),
      GeolocationIllustration,
    ),
    identification,
  ];
  if (amount && currency) {
    steps.push(
      step(
        t(`${at}.directPayment.title`, { amount: formatStripeAmount(amount, currency) }),
        t(`${at}.directPayment.description2`),
        PayAtStoreIllustration,
      ),
    );
  }
  return steps;
}

/** Some parcel shops want to read how this works, so the text links to a page for them. */
function UPSInstructions() {
  const hasSheet = hasOwnPage("parcel-shops");
  const openSheet = () =>
    openLink(`${Config.apps.marketing}/static/tarvik-ups-information-sheet.pdf`);
  return (
    <Trans
      i18nKey="screen.checkInHowItWorks.steps.showYourCode.description"
      components={{
        pressable: hasSheet ? <Text accessibilityRole="link" onPress={openSheet} /> : <Text />,
        linkText: hasSheet ? <Text style={tw`text-primary underline`} /> : <Text />,
      }}
    />
  );
}
