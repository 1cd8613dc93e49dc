import { View } from "react-native";

import { useStorageSpot } from "@/features/booking";
import { useStayParams } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Logo } from "@tarvik/rn-components/Logo";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Caption, Title4, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { useNavigateToSearch } from "./UnavailabilityAlternatives";
import { useIsGmbSource } from "./useIsGmbSource";

/**
 * The page's name and a back button. People who come from a map listing see the logo instead, as
 * they don't know the app yet.
 */
export function Header() {
  const { t } = useTranslation();
  const isGmbSource = useIsGmbSource();
  return (
    <ScreenHeader
      center={
        isGmbSource ? (
          <View style={tw`shrink items-center`}>
            <Logo height={36} width={120} />
            <Caption style={tw`text-center text-neutral-800`}>
              {t("screens.checkout.header.usp")}
            </Caption>
          </View>
        ) : (
          <Title5 level={1} style={tw`text-center`}>
            {t("screens.checkout.header.yourBooking")}
          </Title5>
        )
      }
      innerViewStyle={tw`max-w-[512px]`}
      onGoBack={useWayBack()}
    />
  );
}

/** In wide windows the checkout stands next to its store, so it needs no back button. */
export function WideHeader() {
  const { t } = useTranslation();
  return (
    <Title4 level={1} style={tw`pt-8`}>
      {t("screens.checkout.header.yourBooking")}
    </Title4>
  );
}

function useWayBack() {
  const store = useStorageSpot();
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const goBack = useGoBack({ fallback: useNavigateToSearch(store) });
  // Lead back to the choice of locker doors. It keeps what was chosen, and checks which doors are
  // free.
  const goToLockers = () => navigation.returnTo(AppRoute.Location_Lockers, getStayParams());
  return store?.isLocker ? goToLockers : goBack;
}
