import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import Database from "lucide-react-native/icons/database";
import Flag from "lucide-react-native/icons/flag";
import Settings from "lucide-react-native/icons/settings";
import Star from "lucide-react-native/icons/star";

import type { AppConfig } from "@tarvik/config/types";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";

import { ConfigSection } from "./ConfigSection";
import { FeatureFlagsDevTools } from "./FeatureFlagsDevTools";
import { LocalStorage } from "./LocalStorage";
import { SectionAccordion } from "./SectionAccordion";
import { StoreReview } from "./StoreReview";

interface Props {
  onGoBack: () => void;
  config: AppConfig;
  /** The app's own sections, shown first. */
  children?: ReactNode;
}

/** Tools for staff and test builds; their texts are English only. */
export function DeveloperScreen({ onGoBack, config, children }: Props) {
  return (
    <SafeAreaView style={tw`flex-1 bg-white`}>
      <KeyboardSafeView>
        <ScreenHeader title="Developer options" onGoBack={onGoBack} />
        <ScrollView keyboardShouldPersistTaps="handled">
          <View style={tw`w-full max-w-[640px] gap-4 self-center p-5`}>
            {children}
            <SectionAccordion title="Config" icon={<Settings />}>
              <ConfigSection config={config} />
            </SectionAccordion>
            <SectionAccordion title="Feature Flags" icon={<Flag />}>
              <FeatureFlagsDevTools />
            </SectionAccordion>
            <SectionAccordion title="Local Storage" icon={<Database />}>
              <LocalStorage />
            </SectionAccordion>
            <SectionAccordion title="Store Review" icon={<Star />}>
              <StoreReview />
            </SectionAccordion>
          </View>
        </ScrollView>
      </KeyboardSafeView>
    </SafeAreaView>
  );
}
