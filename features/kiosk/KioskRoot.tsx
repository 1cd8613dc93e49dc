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

/** The screens of the kiosk. Each guest gets all of them new. */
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
    // Along with the screens: its dates redraw whatever shows the store.
    startBasket(params);
    setState(({ visit: last }) => ({ visit: last + 1, screen: KioskScreen.StartScreen }));
  }, [refresh, params]);
  // Once the guest's screens are gone; at first for whoever had the device before it stood here.
  useEffect(() => forgetGuest(queryClient), [queryClient, visit]);

  const shown = screen ?? (isBound ? KioskScreen.StartScreen : KioskScreen.SettingsScreen);
  const Screen = screens[shown];
  if (shown === KioskScreen.StartScreen) {
    return (
      <ToastProvider key={visit}>
        {/* A panel or a language that somebody has left open here would greet the next guest. */}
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
      // Left open, they would let any guest end the kiosk.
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
  const { go, isCovered } = useVisit();
  const Screen = screens[screen];
  useEndAtGoneStore();
  return (
    <>
      <View aria-hidden={isCovered} style={tw`flex-1`}>
        <Screen setScreen={go} />
      </View>
      {isCovered && <BookingStatusOverlay setScreen={go} />}
    </>
  );
}

/** Nobody can book any more at a store that has left meanwhile: the start screen says so. */
function useEndAtGoneStore() {
  const { go, isCovered, booked } = useVisit();
  const { isGone, refresh } = useKioskStoreState();
  const { error } = usePriceQuote();
  useEffect(() => {
    if (error) refresh();
  }, [error, refresh]);

  const isInVain = isGone && !isCovered && !booked;
  const end = useEffectEvent(() => go(KioskScreen.StartScreen));
  useEffect(() => {
    if (isInVain) end();
  }, [isInVain]);
}

/** Every touch and key tells that somebody is there. */
function Attentive({ children }: { children: ReactNode }) {
  const { resetTimeout } = useKioskTimeout();
  return (
    <View style={tw`flex-1`} {...useActivity(resetTimeout)}>
      {children}
    </View>
  );
}
