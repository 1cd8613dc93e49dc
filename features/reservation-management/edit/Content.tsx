import { useEffect, useRef } from "react";
import { Pressable, ScrollView, View } from "react-native";

import {
  type ParsedStorageSpot,
  type ProductLine,
  type Reservation,
  StoreErrorMessage,
} from "@/features/booking";
import { FormDuration, type StayDates } from "@/features/stay";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { Separator } from "@tarvik/rn-components/Separator";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { EditItems } from "./EditItems";
import type { EditedStay } from "./editRules";
import { EditResultSection } from "./EditResultSection";
import { NeverStored } from "./NeverStored";
import type { ReconciledPrice } from "./useReconciledPrice";

const SCROLL_DELAY_MS = 1000;

interface Props {
  reservation: Reservation;
  store: ParsedStorageSpot;
  stay: EditedStay;
  /** The pick-up time has passed, so nothing else can be changed before a later one is chosen. */
  isOver: boolean;
  price: ReconciledPrice;
  isUnpayable: boolean;
  getRefusalText: (code: string) => string;
  setDates: (dates: StayDates) => void;
  setExtraProducts: (extraProducts: ProductLine[]) => void;
  onPressReduceBags: () => void;
}

export function Content({
  reservation,
  store,
  stay,
  isOver,
  price,
  isUnpayable,
  getRefusalText,
  setDates,
  setExtraProducts,
  onPressReduceBags,
}: Props) {
  const { t } = useTranslation();
  const { quote, refusal, hasFailed, isLoading, retry } = price;
  const scrollView = useRef<ScrollView>(null);
  const hasAnswer = Boolean(quote ?? refusal) || hasFailed;
  useEffect(() => {
    if (!hasAnswer) return;
    // Wait until the customer pauses: after several quick changes, scroll only to the last price.
    const timer = setTimeout(() => scrollView.current?.scrollToEnd(), SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [hasAnswer, quote]);

  return (
    <ScrollView ref={scrollView} style={tw`shrink`} contentContainerStyle={tw`gap-4 p-5`}>
      <Title5 level={3}>{t("cmp.editBookingModal.components.content.dates")}</Title5>
      {/* Reserves the height of the date fields, whose code may still be loading. */}
      <View style={tw`min-h-[72px]`}>
        <FormDuration
          reservationDates={stay.dates}
          setReservationDates={setDates}
          storageSpot={store}
          checkInDisabled={stay.isDropOffFixed}
          modalStyle={tw`max-w-full`}
        />
      </View>
      {isOver && (
        <Paragraph2 accessibilityLiveRegion="polite" style={tw`text-red-700`}>
          {t("cmp.editBookingModal.components.content.pickUpPassed")}
        </Paragraph2>
      )}
      {stay.isDropOffAssumed && <NeverStored reservationId={reservation.id} />}
      <Separator />
      <View>
        <Title5 level={3}>{t("cmp.editBookingModal.components.content.bags")}</Title5>
        {!stay.canReduceBags && hasSupport() && (
          <AlertBanner
            as={Pressable}
            role="link"
            onPress={onPressReduceBags}
            viewStyle={tw`mt-3 p-3`}
            message={
              <Trans
                i18nKey="cmp.editBookingModal.components.content.reduceBags"
                components={{ support: <Text style={tw`font-semibold text-primary`} /> }}
              />
            }
          />
        )}
        <EditItems
          reservation={reservation}
          stay={stay}
          isOutOfCapacity={refusal === StoreErrorMessage.OutOfCapacity}
          setExtraProducts={setExtraProducts}
        />
        {refusal && !isOver && (
          <Paragraph2 accessibilityLiveRegion="polite" style={tw`text-red-700`}>
            {getRefusalText(refusal)}
          </Paragraph2>
        )}
      </View>
      {hasFailed && (
        <View accessibilityLiveRegion="polite" style={tw`items-center gap-2`}>
          <Paragraph2 style={tw`text-center text-black`}>{t(SOMETHING_WENT_WRONG)}</Paragraph2>
          <Button variant="secondary" onPress={retry}>
            {t("cmp.failedOverlay.tryAgain")}
          </Button>
        </View>
      )}
      <EditResultSection quote={quote} isLoading={isLoading} isUnpayable={isUnpayable} />
    </ScrollView>
  );
}
