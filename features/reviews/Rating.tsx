import { DateTime } from "luxon";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import { memo, useState } from "react";
import { Pressable, View } from "react-native";

import { ConfirmationScreenCard } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { LuggagePileIllustration } from "@tarvik/rn-components/illustrations/LuggagePileIllustration";
import { RatingStars } from "@tarvik/rn-components/RatingStars";
import { Label1, Paragraph1, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useOnMountEffect } from "@tarvik/utils/useOnMountEffect";

import { isCompletedReview } from "./review";
import { useReview } from "./ReviewProvider";
import { SubmitReviewModal } from "./SubmitReviewModal";
import { useBookAgain } from "./useBookAgain";

interface Props {
  /** Whether to show the card. Without it, there is only the sheet. */
  hasCard: boolean;
  showSubmitReviewModalOnInit: boolean;
  /** Something else is open above the page, so the sheet waits until that is closed. */
  isCovered: boolean;
}

/**
 * The card of a booking's review. It invites people to write one, and then shows what they wrote.
 */
export function Rating({ hasCard, showSubmitReviewModalOnInit, isCovered }: Props) {
  const { persistedReview, reservation } = useReview();
  const navigation = useMainNavigation();
  // The stay may end while the customer is on another page, such as the chat with the store. Then
  // the sheet opens once they are back.
  const isFocused = useIsScreenFocused();
  const isCompleted = isCompletedReview(persistedReview);
  const [isOpen, setIsOpen] = useState(showSubmitReviewModalOnInit && !isCompleted);
  // Remove the parameter that opened the sheet, or it would open again on a reload.
  useOnMountEffect(() => {
    if (showSubmitReviewModalOnInit) navigation.setParams({ from: "" });
  });

  const close = () => setIsOpen(false);
  const finish = () => {
    close();
    useBookAgain.setState({ isOffered: true });
    navigation.returnTo(AppRoute.Search);
  };
  return (
    <>
      {hasCard && (
        <Pressable
          accessibilityRole="button"
          onPress={() => setIsOpen(true)}
          style={({ pressed }) => pressed && tw`opacity-70`}
        >
          {isCompleted ? (
            <Summary />
          ) : (
            <Invitation storeName={reservation.store?.name?.trim() ?? ""} />
          )}
        </Pressable>
      )}
      <SubmitReviewModal
        startsAtStars
        visible={isOpen && isFocused && !isCovered}
        onDismiss={close}
        onFinish={finish}
      />
    </>
  );
}

const Invitation = memo(function Invitation({ storeName }: { storeName: string }) {
  const { t } = useTranslation();
  return (
    <ConfirmationScreenCard style={tw`min-h-[82px] flex-row items-center gap-3`}>
      <LuggagePileIllustration height={40} width={40} />
      <Label1 style={tw`flex-1`}>
        {t("cmp.bookingConfirmation.howWasYourExperience", { storeName })}
      </Label1>
      <ChevronRight {...tw`h-5 w-5 text-primary`} />
    </ConfirmationScreenCard>
  );
});

function Summary() {
  const { t } = useTranslation();
  const { rating, feedback, completedAt } = useReview().persistedReview;
  return (
    <ConfirmationScreenCard title={t("cmp.bookingConfirmation.yourReview")}>
      <RatingStars max={5} ratingScore={rating ?? 0} size={32} />
      {feedback ? <Paragraph1 style={tw`mt-3`}>{feedback}</Paragraph1> : null}
      <View style={tw`mt-2`}>
        <Paragraph2 style={tw`text-neutral-800`}>
          {DateTime.fromISO(completedAt ?? "").toLocaleStringGlobal(DateTime.DATE_FULL)}
        </Paragraph2>
      </View>
    </ConfirmationScreenCard>
  );
}
