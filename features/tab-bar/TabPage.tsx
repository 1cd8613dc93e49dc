import type { ReactNode } from "react";
import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { BottomBar } from "./BottomBar";

interface Props {
  title: string;
  /** The names of the pages that lead to this one, for the breadcrumbs. */
  crumbs: string[];
  onGoBack?: () => void;
  children: ReactNode;
}

/**
 * The frame of a page in the tab bar. In wide windows it shows breadcrumbs and a back button
 * instead.
 */
export function TabPage({ title, crumbs, onGoBack, children }: Props) {
  const { top } = useSafeAreaInsets();
  const navigation = useMainNavigation();
  const goBack = useGoBack({ fallback: () => navigation.navigate(AppRoute.Settings) });
  const isCompact = useIsCompact();
  return (
    <View style={[tw`flex-1 bg-white`, { paddingTop: top }]}>
      {isCompact ? (
        <ScreenHeader title={title} innerViewStyle={tw`max-w-[512px]`} />
      ) : (
        <ScreenHeader
          title={title}
          onGoBack={onGoBack ?? goBack}
          breadcrumbStep={crumbs.map((name, index) => ({
            name,
            active: index === crumbs.length - 1,
          }))}
          innerViewStyle={tw`max-w-[512px]`}
        />
      )}
      {children}
      <BottomBar />
    </View>
  );
}
