import { appTranslator } from "@tarvik/i18n/appTranslator";
import { Title4, Caption } from "@tarvik/rn-components/typography";
import { DeviceContext } from "@tarvik/theme/DeviceContext";
import { loadFonts } from "@tarvik/theme/loadFonts";
import { tw } from "@tarvik/theme/tw";
import { Slot } from "expo-router";
import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import { SafeAreaProvider } from "react-native-safe-area-context";

loadFonts().catch(() => {});
// The app does so when it starts; without a language, browsers load no texts.
void appTranslator.changeLanguage("en-US");

export default function GalleryLayout() {
  return (
    <GestureHandlerRootView style={tw`flex-1 bg-white`}>
      <SafeAreaProvider>
        <DeviceContext />
        <Slot />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

/** A scrolling gallery page. */
export function Page({ title, children }: { title: string; children: ReactNode }) {
  return (
    <ScrollView
      // Pages without controls must scroll by keyboard too.
      {...{ tabIndex: 0 }}
      style={tw`flex-1`}
      contentContainerStyle={tw`gap-y-6 px-5 pb-12 pt-6`}
    >
      <Title4 level={1}>{title}</Title4>
      {children}
    </ScrollView>
  );
}

/** One state of a component with its name above it. */
export function Case({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={tw`gap-y-2`}>
      <Caption style={tw`text-neutral-800`}>{name}</Caption>
      {children}
    </View>
  );
}
