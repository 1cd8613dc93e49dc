import { FlatList, RefreshControl, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { resolveReturnRoute } from "@/features/accounts";
import { BottomBar } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { Button } from "@tarvik/rn-components/Button";
import { EmptyBookingsIllustration } from "@tarvik/rn-components/illustrations/EmptyBookingsIllustration";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { ReservationRow } from "./ReservationRow";
import { useReservationList } from "./useReservationList";

export function ReservationsScreen() {
  const { top } = useSafeAreaInsets();
  const navigation = useMainNavigation();
  const { reservations, refresh, isFetching, isLoading, hasFailed } = useReservationList();

  return (
    <View style={[tw`flex-1 bg-white`, { paddingTop: top }]}>
      <Header />
      <FlatList
        contentContainerStyle={tw`w-full max-w-[512px] grow gap-5 self-center p-5`}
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
            onPressReview={() =>
              navigation.navigate(AppRoute.Confirmation, {
                reservationId: item.id,
                from: "pick-up",
              })
            }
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

/** Phones have the tab bar; a wide window shows where this is, and the way back. */
function Header() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ returnRoute?: string }>();
  const goBack = useGoBack({ fallback: () => navigation.navigate(AppRoute.Settings) });
  const isCompact = useIsCompact();
  const title = t("screen.reservations.titleV3");
  if (isCompact) return <ScreenHeader title={title} />;

  const target = resolveReturnRoute(params.returnRoute);
  return (
    <ScreenHeader
      title={title}
      onGoBack={target ? () => navigation.returnTo(target.pathname, target.params) : goBack}
      breadcrumbStep={[
        { name: t("screen.reservations.search") },
        { name: t("screen.reservations.menu") },
        { name: t("screen.reservations.bookings"), active: true },
      ]}
      innerViewStyle={tw`max-w-[512px]`}
    />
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
