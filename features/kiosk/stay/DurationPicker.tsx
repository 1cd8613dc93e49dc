import { type ReactNode, useDeferredValue, useEffect, useRef, useState } from "react";
import { View } from "react-native";

import { useBasket, useBasketDates, useStorageSpot, useTimeLimits } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { DateTimePicker, type DateTimePickerHandle } from "@tarvik/rn-components/DateTimePicker";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";
import { useIsGone } from "@tarvik/utils/useIsGone";

import { useIsWide } from "../frame/Columns";
import { Layout } from "../frame/Layout";
import { Title } from "../frame/Title";
import { KioskScreen, type KioskScreenProps } from "../kioskScreens";
import { useKioskStoreState } from "../KioskStoreProvider";
import { useGeneratePriceQuoteClient } from "./useGeneratePriceQuoteClient";
import { useRefusalText } from "./useRefusalText";

interface Stay {
  startTime: DateTime;
  endTime: DateTime;
}

interface Refusal {
  errorMessage: string | undefined;
  checkIn: DateTime;
  checkOut: DateTime;
}

export function DurationPicker({ setScreen }: KioskScreenProps) {
  const { t } = useTranslation();
  const store = useStorageSpot();
  const initialValues = useBasketDates();
  const picker = useRef<DateTimePickerHandle>(null);
  const isWide = useIsWide();
  // Draw the calendar after the rest of the screen, as it takes longest.
  const isDrawn = useDeferredValue(true, false);
  const limits = useTimeLimits({ storageSpot: store, checkInDisabled: false, initialValues });
  const [minStartTime, maxStartTime, minEndTime, maxEndTime] = limits.timeLimit;
  const openingStay = { startTime: limits.checkInDate, endTime: limits.checkOutDate };

  const at = "kiosk.screen.durationPicker";
  return (
    <CheckedStay
      setScreen={setScreen}
      // If the guest presses "Continue" before the calendar shows, take the dates with which it
      // would open.
      getStay={() => picker.current?.getDateTimes() ?? openingStay}
    >
      <View style={tw`gap-2`}>
        <Title>{t(`${at}.howLong`)}</Title>
        <Paragraph1 style={tw`text-neutral-800`}>{t(`${at}.selectMultiple`)}</Paragraph1>
      </View>
      {isDrawn && (
        <DateTimePicker
          ref={picker}
          // The guest is here with the bags, so the first day that they choose is the day of the
          // pick-up.
          checkOutFirst
          {...{ minStartTime, maxStartTime, minEndTime, maxEndTime }}
          firstDay={storeNow(store)}
          hideButton
          hideHeader
          initialEndDate={limits.checkOutDate}
          initialStartDate={limits.checkInDate}
          isDateDisabled={limits.isDateDisabled}
          onDatesUpdated={limits.handleDateLimits}
          orientation={isWide ? "landscape" : "portrait"}
          strings={{
            submitButton: t(`${at}.save`),
            cancel: t(`${at}.cancel`),
            startTimeLabel: t(`${at}.startTime_v4`),
            endTimeLabel: t(`${at}.endTime_v4`),
            startLabel: t(`${at}.startLabel_v2`),
            endLabel: t(`${at}.endLabel_v2`),
            checkInTimeOn: (day) => t(`${at}.checkInTimeOn_v2`, { day }),
            checkOutTimeOn: (day) => t(`${at}.checkOutTimeOn_v2`, { day }),
          }}
          type="datetime-range"
          // Take back the picker's own margins, so that its fields end where the buttons below do.
          viewStyle={[{ paddingTop: 0 }, isWide ? tw`-mr-5` : tw`-mx-5`]}
        />
      )}
    </CheckedStay>
  );
}

interface CheckedStayProps extends KioskScreenProps {
  getStay: () => Stay;
  children: ReactNode;
}

/**
 * A component of its own, so that its "busy" state doesn't render the calendar again and delay the
 * next screen.
 */
function CheckedStay({ setScreen, getStay, children }: CheckedStayProps) {
  const updateDates = useBasket((state) => state.updateDates);
  const { isChecking, check } = useStayCheck((checkIn, checkOut) => {
    updateDates({ checkIn, checkOut });
    setScreen(KioskScreen.SummaryScreen);
  });
  return (
    <Layout
      setScreen={setScreen}
      headerProps={{ variant: "home" }}
      footerProps={{
        ctaVariant: "continue",
        loading: isChecking,
        onPressContinue: () => void check(getStay()),
        secondaryCtaVariant: "back",
        screen: KioskScreen.DurationPicker,
      }}
    >
      {children}
    </Layout>
  );
}

/** Asks for the stay's price before the guest continues, to know whether the store can take it. */
function useStayCheck(onPriced: (checkIn: DateTime, checkOut: DateTime) => void) {
  const { t } = useTranslation("rn-app");
  const toast = useToast();
  const { generatePriceQuoteQuery, parseError } = useGeneratePriceQuoteClient();
  const { refresh } = useKioskStoreState();
  const [isChecking, setIsChecking] = useState(false);
  const [refusal, setRefusal] = useState<Refusal>();
  const reasonMessage = useRefusalText({
    priceQuoteError: refusal?.errorMessage,
    dates: { checkIn: refusal?.checkIn, checkOut: refusal?.checkOut },
  });

  // Show the reason each time, even if it is the same as before. Otherwise the button would seem
  // dead.
  useEffect(() => {
    if (!refusal) return;
    toast.error(reasonMessage ?? t(SOMETHING_WENT_WRONG));
    return () => toast.hideAll();
  }, [refusal, reasonMessage, toast, t]);

  const isGone = useIsGone();

  async function check({ startTime, endTime }: Stay) {
    setIsChecking(true);
    setRefusal(undefined);
    try {
      await generatePriceQuoteQuery({ startTime, endTime });
      // If the guest has gone back to the start meanwhile, don't open the next screen.
      if (!isGone()) onPriced(startTime, endTime);
    } catch (error) {
      if (isGone()) return;
      refresh();
      setRefusal({ errorMessage: parseError(error), checkIn: startTime, checkOut: endTime });
    } finally {
      setIsChecking(false);
    }
  }
  return { isChecking, check };
}
