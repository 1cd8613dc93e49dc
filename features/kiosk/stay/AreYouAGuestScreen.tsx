import { ScrollView, View } from "react-native";

import { ReservationSource } from "@/api/enums";
import { setBasket, useStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { tw } from "@tarvik/theme/tw";

import { Layout } from "../frame/Layout";
import { Tile } from "../frame/Tile";
import { Title } from "../frame/Title";
import { KioskScreen, type KioskScreenProps } from "../kioskScreens";

export function AreYouAGuestScreen({ setScreen }: KioskScreenProps) {
  const { t } = useTranslation();
  const storeName = useStorageSpot()?.name ?? "";
  const goOnAs = (reservationSource: ReservationSource) => () => {
    setBasket({ reservationSource });
    setScreen(KioskScreen.BagPickerScreen);
  };
  return (
    <Layout
      setScreen={setScreen}
      headerProps={{ variant: "home" }}
      footerProps={{
        secondaryCtaVariant: "back",
        showCancelWarningOnBack: true,
        screen: KioskScreen.AreYouAGuestScreen,
      }}
    >
      <ScrollView contentContainerStyle={tw`grow justify-center gap-12`}>
        <Title style={tw`text-center`}>
          {t("kiosk.screen.areYouAGuest.areYouAGuestAt", { storeName })}
        </Title>
        <View style={tw`flex-row flex-wrap gap-6`}>
          <Tile
            tileConfig={{
              text: t("kiosk.screen.areYouAGuest.hotelGuest"),
              description: t("kiosk.screen.areYouAGuest.haveBooking2"),
              onPressTile: goOnAs(ReservationSource.PartnerAcquired),
            }}
          />
          <Tile
            tileConfig={{
              text: t("kiosk.screen.areYouAGuest.walkIn"),
              description: t("kiosk.screen.areYouAGuest.noBooking2"),
              onPressTile: goOnAs(ReservationSource.WalkIn),
            }}
          />
        </View>
      </ScrollView>
    </Layout>
  );
}
