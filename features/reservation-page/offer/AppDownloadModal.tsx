import { useRef, useState } from "react";
import { View } from "react-native";

import { useGetRatingQuery, useRequestAppBySmsMutation } from "@/api/hooks";
import { useUserMaybe } from "@/features/customer";
import { Analytics } from "@tarvik/analytics/analytics";
import { Campaigns } from "@tarvik/analytics/campaigns";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { generateDeepLink } from "@tarvik/deep-links/generateDeepLink";
import { getCurrentLocale } from "@tarvik/i18n/appTranslator";
import { useFormatDecimals } from "@tarvik/i18n/numberFormat";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { FormPhoneNumberInput } from "@tarvik/rn-components/FormPhoneNumberInput";
import type { PhoneNumberValue } from "@tarvik/rn-components/PhoneNumberInput";
import { RatingStars } from "@tarvik/rn-components/RatingStars";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Label1, Title3 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { App } from "@tarvik/utils/app";
import { getMobileWebOS } from "@tarvik/utils/getMobileWebOS";

import { StoreBadges } from "./StoreBadges";

const notePress = () => Analytics.track(InteractionEvents.NewDownloadAppModalCTAPressed);

/** Leads phones to their app store, and tells the attribution service what has led there. */
const getAppLink = () =>
  generateDeepLink({
    app: App.Customer,
    attributionParams: {
      utmSource: "customer_app",
      utmCampaign: Campaigns.BOOKING_CONFIRMATION_DOWNLOAD_APP_MODAL,
    },
  });

/** Offers the app: a phone opens its app store, any other device sends a link to a phone. */
export function AppDownloadModal({ onDismiss }: { onDismiss: () => void }) {
  const { t } = useTranslation();
  // This is the page's toast. One inside the sheet would disappear with it.
  const toast = useToast();
  const phone = getMobileWebOS();
  return (
    <ResponsiveSlideIn
      name="AppDownloadModal"
      visible
      onDismiss={onDismiss}
      headerStyle={tw`shadow-none`}
      contentStyle={tw`pb-5 pt-0`}
      content={
        <View style={tw`gap-6`}>
          <View style={tw`items-center gap-2`}>
            <Title3 style={tw`text-center`}>{t("cmp.appDownloadSection.header")}</Title3>
            <AverageRating />
          </View>
          {phone === "other" ? (
            <SendAppToPhone
              tellSent={() =>
                toast.success(t("cmp.appDownloadSection.sendToPhone.successfullySent"))
              }
              onSent={onDismiss}
            />
          ) : (
            <StoreBadges phones={[phone]} link={getAppLink()} onPress={notePress} />
          )}
        </View>
      }
    />
  );
}

/** The average rating of the whole service. */
function AverageRating() {
  const { data } = useGetRatingQuery();
  const format = useFormatDecimals({ minDecimalPlaces: 1, maxDecimalPlaces: 1 });
  const rating = data?.aggregateRating?.averageRating;
  return (
    // Reserves the height until the rating is loaded. Otherwise the field below would move away
    // from under a finger.
    <View style={tw`min-h-6 flex-row items-center gap-2`}>
      {data && (
        <>
          <RatingStars ratingScore={rating ?? 0} max={5} size={18} />
          <Label1>{rating ? format(rating) : "-"}</Label1>
        </>
      )}
    </View>
  );
}

interface SendProps {
  /** Called even if the sheet has been closed meanwhile. */
  tellSent: () => void;
  onSent: () => void;
}

function SendAppToPhone({ tellSent, onSent }: SendProps) {
  const { t } = useTranslation();
  const { t: auth } = useTranslation("auth");
  const knownNumber = useUserMaybe()?.phone;
  const [phone, setPhone] = useState<PhoneNumberValue>();
  const [wasSubmitted, setWasSubmitted] = useState(false);
  // A double press comes before the button shows that it is busy.
  const isSending = useRef(false);
  const { mutate, isPending, isError } = useRequestAppBySmsMutation({
    onSuccess: tellSent,
    onSettled: () => {
      isSending.current = false;
    },
  });

  const error = !phone?.number
    ? auth("cmp.loginWithCodeFormPhone.required")
    : !phone.valid && auth("cmp.loginWithCodeFormPhone.notValid");
  const send = () => {
    setWasSubmitted(true);
    if (!phone?.valid || isSending.current) return;
    isSending.current = true;
    notePress();
    Analytics.track(InteractionEvents.DownloadAppBySmsCTAPressed);
    mutate({ phone: phone.number }, { onSuccess: onSent });
  };
  return (
    <View style={tw`gap-4`}>
      <FormPhoneNumberInput
        label={auth("cmp.loginWithCodeFormPhone.label")}
        message={wasSubmitted && error}
        number={knownNumber}
        defaultCountry={getCurrentLocale()?.countryCode}
        onChange={setPhone}
        onSubmitEditing={send}
        titleString={auth("cmp.loginWithCodeFormPhone.title")}
        doneString={auth("cmp.loginWithCodeFormPhone.done")}
        cancelString={auth("cmp.loginWithCodeFormPhone.cancel")}
        searchPlaceholder={auth("cmp.loginWithCodeFormPhone.searchPlaceholder")}
      />
      {isError && (
        <View accessibilityLiveRegion="polite">
          <AlertBanner
            type="ALERT"
            message={t("cmp.appDownloadSection.sendToPhone.failedToSend")}
          />
        </View>
      )}
      <Button loading={isPending} onPress={send}>
        {t("cmp.appDownloadSection.sendToPhone.cta")}
      </Button>
    </View>
  );
}
