import {
  type ComponentType,
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useState,
} from "react";
import { View } from "react-native";
import { useQueryClient } from "@tanstack/react-query";

import { CheckoutProvider, usePriceQuote } from "@/features/booking";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { tw } from "@tarvik/theme/tw";

import { BookingStatusOverlay } from "./booking/BookingStatusOverlay";
import { ConfirmationScreen } from "./booking/ConfirmationScreen";
import { PersonalInfoScreen } from "./booking/PersonalInfoScreen";
import { TimeoutModal } from "./frame/TimeoutModal";
import { KioskScreen, type KioskScreenProps } from "./kioskScreens";
import { useKioskStoreState } from "./KioskStoreProvider";
import { KioskSettingsScreen } from "./start/KioskSettingsScreen";
import { StartScreen } from "./start/StartScreen";
import { useKioskRouteParams } from "./start/useKioskRouteParams";
import { AreYouAGuestScreen } from "./stay/AreYouAGuestScreen";
import { BagPickerScreen } from "./stay/BagPickerScreen";
import { DurationPicker } from "./stay/DurationPicker";
import { SummaryScreen } from "./summary/SummaryScreen";
import { forgetGuest, startBasket } from "./visit/forgetGuest";
import { KioskTimeoutProvider, useKioskTimeout } from "./visit/KioskTimeoutProvider";
import { useActivity } from "./visit/useActivity";
import { isCovered } from "./visit/visitFlow";
import { useVisit, VisitProvider } from "./visit/VisitProvider";

const screens: Record<KioskScreen, ComponentType<KioskScreenProps>> = {
  StartScreen,
  DurationPicker,
  BagPickerScreen,
  AreYouAGuestScreen,
  PersonalInfoScreen,
  SummaryScreen,
  SettingsScreen: KioskSettingsScreen,
  ConfirmationScreen,
};

/**
 * The kiosk's screens. They are created anew for each guest, so that nothing of the last one is
 * left.
 */
export function KioskRoot() {
  const isBound = useKioskStore.useEnabled();
  const queryClient = useQueryClient();
  const { params } = useKioskRouteParams();
  const { refresh } = useKioskStoreState();
  const [{ visit, screen }, setState] = useState<{ visit: number; screen?: KioskScreen }>({
    visit: 0,
  });

  const setScreen = useCallback(
    (next: KioskScreen) => setState((current) => ({ ...current, screen: next })),
    [],
  );
  const startOver = useCallback(() => {
    refresh();
    // Reset the basket together with the screens: if its dates changed alone, all that shows the
    // store would render once more.
    startBasket(params);
    setState(({ visit: last }) => ({ visit: last + 1, screen: KioskScreen.StartScreen }));
  }, [refresh, params]);
  // Runs after the last guest's screens are removed. It also runs at the start, to forget who used
  // the device before it became a kiosk.
  useEffect(() => forgetGuest(queryClient), [queryClient, visit]);

  const shown = screen ?? (isBound ? KioskScreen.StartScreen : KioskScreen.SettingsScreen);
  const Screen = screens[shown];
  if (shown === KioskScreen.StartScreen) {
    return (
      <ToastProvider key={visit}>
        {/* If somebody leaves a panel open or another language selected, start over before the next
            guest comes. */}
        <KioskTimeoutProvider startsOnTouch onTimeout={startOver}>
          <Attentive>
            <Screen setScreen={setScreen} />
          </Attentive>
        </KioskTimeoutProvider>
      </ToastProvider>
    );
  }
  if (shown === KioskScreen.SettingsScreen) {
    return (
      // Leave the settings after a while. Otherwise any guest could switch the kiosk off.
      <KioskTimeoutProvider onTimeout={startOver}>
        <Attentive>
          <Screen setScreen={startOver} />
        </Attentive>
      </KioskTimeoutProvider>
    );
  }
  return (
    <ToastProvider key={`${visit} booking`}>
      <CheckoutProvider>
        <VisitProvider setScreen={setScreen} onEnd={startOver}>
          <Attentive>
            <BookingScreen screen={shown} />
            <TimeoutModal />
          </Attentive>
        </VisitProvider>
      </CheckoutProvider>
    </ToastProvider>
  );
}

function BookingScreen({ screen }: { screen: KioskScreen }) {
  const { go, flow } = useVisit();
  const Screen = screens[screen];
  useEndAtGoneStore();
  return (
    <>
      <View aria-hidden={isCovered(flow)} style={tw`flex-1`}>
        <Screen setScreen={go} />
      </View>
      {isCovered(flow) && <BookingStatusOverlay setScreen={go} />}
    </>
  );
}

/**
 * Goes to the start screen if the store has left the partners, as nobody can book there any more.
 */
function useEndAtGoneStore() {
  const { go, flow } = useVisit();
  const { isGone, refresh } = useKioskStoreState();
  const { error } = usePriceQuote();
  useEffect(() => {
    if (error) refresh();
  }, [error, refresh]);

  const isInVain = isGone && !isCovered(flow) && flow.stage !== "booked";
  const end = useEffectEvent(() => go(KioskScreen.StartScreen));
  useEffect(() => {
    if (isInVain) end();
  }, [isInVain]);
}

/** Restarts the countdown at every touch and key. */
function Attentive({ children }: { children: ReactNode }) {
  const { resetTimeout } = useKioskTimeout();
  return (
    <View style={tw`flex-1`} {...useActivity(resetTimeout)}>
      {children}
    </View>
  );
}
