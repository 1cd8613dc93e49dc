import { View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { BottomBar } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useScreenName } from "@tarvik/navigation/useScreenName";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";

/** Stands at the path of a screen that is still to be built, named so that links can be checked. */
export function ComingScreen() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const goBack = useGoBack({ fallback: () => navigation.navigate(AppRoute.Search) });
  const name = useScreenName() ?? "";
  const isTab = name === "Favorites";
  const title = name.replace(/^.*_/, "").replace(/(?<=[a-z])(?=[A-Z])/g, " ");
  return (
    <SafeAreaView edges={isTab ? ["top", "left", "right"] : undefined} style={tw`flex-1 bg-white`}>
      <ScreenHeader onGoBack={isTab ? undefined : goBack} title={title} />
      <View style={tw`flex-1 items-center justify-center px-5`}>
        <State
          illustration={<HandOverIllustration />}
          text={t("screen.comingScreen.text")}
          title={title}
        />
      </View>
      {isTab && <BottomBar />}
    </SafeAreaView>
  );
}
