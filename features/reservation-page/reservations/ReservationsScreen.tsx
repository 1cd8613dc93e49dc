import { FlatList, RefreshControl, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { BottomBar } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { Button } from "@tarvik/rn-components/Button";
import { EmptyBookingsIllustration } from "@tarvik/rn-components/illustrations/EmptyBookingsIllustration";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";

import { ReservationRow } from "./ReservationRow";
import { useReservationList } from "./useReservationList";

export function ReservationsScreen() {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const navigation = useMainNavigation();
  const { reservations, refresh, isFetching, isLoading, hasFailed } = useReservationList();

  return (
    <View style={[tw`flex-1 bg-white`, { paddingTop: top }]}>
      <ScreenHeader title={t("screen.reservations.titleV3")} />
      <FlatList
        contentContainerStyle={tw`grow gap-5 p-5`}
        data={reservations}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={
          hasFailed ? (
            <LoadFailed onRetry={refresh} style={tw`grow justify-center`} />
          ) : isLoading ? (
            <ScreenLoader />
          ) : (
            <NoReservations />
          )
        }
        refreshControl={<RefreshControl onRefresh={refresh} refreshing={isFetching} />}
        renderItem={({ item }) => (
          <ReservationRow
            onPress={() => navigation.navigate(AppRoute.Confirmation, { reservationId: item.id })}
            reservation={item}
          />
        )}
        showsVerticalScrollIndicator={false}
        style={tw`bg-neutral-50`}
      />
      <BottomBar />
    </View>
  );
}

function NoReservations() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  return (
    <View style={tw`grow items-center justify-center`}>
      <State
        illustration={<EmptyBookingsIllustration />}
        text={t("cmp.reservations.reservationListEmpty.suggestion")}
        title={t("cmp.reservations.reservationListEmpty.info2")}
      />
      <Button
        onPress={() => navigation.reset({ routes: [{ name: AppRoute.Search }] })}
        viewStyle={tw`mt-6 w-full max-w-[300px]`}
      >
        {t("cmp.reservations.reservationListEmpty.cta")}
      </Button>
    </View>
  );
}
