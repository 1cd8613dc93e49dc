import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import type { Reservation } from "@/features/booking";
import { ReservationCode, ReservationFacts, useLiveReservation } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { useBackHandler } from "@tarvik/rn-app/useBackHandler";
import { ErrorIllustration } from "@tarvik/rn-components/illustrations/ErrorIllustration";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

import { ReservationStatus } from "./ReservationStatus";

interface Props {
  /** Stands at the foot and doesn't scroll. */
  renderFooter?: (reservation: Reservation) => ReactNode;
}

/** One booking on a plain page: how it stands, its code, and the way to the store. */
export function ReservationPage({ renderFooter }: Props) {
  const { params } = useRouteParams<{
    reservationId: string;
    reservationNonce?: string;
    from?: string;
  }>();
  const { data, error } = useLiveReservation(params.reservationId, params.reservationNonce);
  // Told soon, and also without a connection: somebody may stand at the counter.
  const { hasFailed, retry } = useFailedQuery("GetReservation");
  const { t } = useTranslation("rn-app");
  const navigation = useMainNavigation();
  const showBookings = () =>
    navigation.reset({
      routes: [
        { name: AppRoute.Search },
        { name: AppRoute.Settings },
        { name: AppRoute.Reservations },
      ],
    });
  const goBack = useGoBack({ fallback: showBookings });
  // Below a new booking lies the store where it was made.
  const isNew = params.from === "booking";
  const isFocused = useIsScreenFocused();
  useBackHandler(() => {
    if (!isNew || !isFocused) return false;
    showBookings();
    return true;
  });

  return (
    <SafeAreaView style={tw`flex-1 bg-white`}>
      <ScreenHeader onGoBack={isNew ? showBookings : goBack} viewStyle={tw`border-b-0`} />
      {data ? (
        <>
          <ScrollView style={tw`flex-1`}>
            <View style={tw`w-full max-w-[512px] gap-6 self-center px-5 pb-8`}>
              <ReservationStatus reservation={data} />
              <ReservationCode reservation={data} />
              <ReservationFacts reservation={data} />
            </View>
          </ScrollView>
          {renderFooter?.(data)}
        </>
      ) : error && getQueryErrorMessage(error) === "reservation_not_found" ? (
        <State
          illustration={<ErrorIllustration />}
          title={t("screen.notFoundScreen.title")}
          text={t("screen.notFoundScreen.description")}
        />
      ) : hasFailed ? (
        <LoadFailed onRetry={retry} />
      ) : (
        <ScreenLoader />
      )}
    </SafeAreaView>
  );
}
