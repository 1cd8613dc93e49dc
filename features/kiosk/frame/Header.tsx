import { useState } from "react";
import { Pressable, View } from "react-native";
import CircleQuestionMark from "lucide-react-native/icons/circle-question-mark";
import House from "lucide-react-native/icons/house";

import { Analytics } from "@tarvik/analytics/analytics";
import { KioskEvents } from "@tarvik/analytics/interactionEvents";
import { Config } from "@tarvik/config/config";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { AfterOpening } from "@tarvik/rn-components/AfterOpening";
import { Logo } from "@tarvik/rn-components/Logo";
import { Text } from "@tarvik/rn-components/Text";
import { Label1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { KioskScreen, type KioskScreenProps } from "../kioskScreens";
import { CancelBookingModal } from "./CancelBookingModal";
import { HelpPanel } from "./HelpPanel";
import { LanguageSelectorPanel } from "./LanguageSelectorPanel";

export interface HeaderProps extends KioskScreenProps {
  variant?: "home" | "brandLogo" | "hidden";
}

export function Header({ variant, setScreen }: HeaderProps) {
  return (
    <View style={tw`h-[72px] w-full flex-row items-center`}>
      {variant === "home" && <HomeButton setScreen={setScreen} />}
      {variant === "brandLogo" && <Logo width={180} height={48} />}
      <View style={tw`flex-1`} />
      <View style={tw`flex-row gap-4`}>
        <LocaleSelector />
        <HelpButton />
      </View>
    </View>
  );
}

const border = tw`min-h-[72px] items-center justify-center rounded-full border border-neutral-400 bg-white`;

function HomeButton({ setScreen }: KioskScreenProps) {
  const { t } = useTranslation();
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        onPress={() => setIsAsking(true)}
        style={[border, tw`shrink flex-row gap-3 px-6 sm:min-w-[200px]`]}
      >
        <House size={24} {...tw`text-black`} />
        <Label1 numberOfLines={1} style={tw`shrink`}>
          {t("cmp.kioskLayout.header.continue")}
        </Label1>
      </Pressable>
      <AfterOpening isOpen={isAsking}>
        <CancelBookingModal
          visible={isAsking}
          onDismiss={() => setIsAsking(false)}
          onCancelBooking={() => setScreen(KioskScreen.StartScreen)}
        />
      </AfterOpening>
    </>
  );
}

function LocaleSelector() {
  const { t } = useTranslation();
  const locale = useLocale();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityLabel={t("cmp.kioskLanguageSelector.title")}
        accessibilityRole="button"
        onPress={() => {
          Analytics.track(KioskEvents.KioskLanguageSelectorPressed);
          setIsOpen(true);
        }}
        style={[border, tw`w-[72px]`]}
      >
        <Text style={tw`text-3xl`}>{locale.emoji}</Text>
      </Pressable>
      <AfterOpening isOpen={isOpen}>
        <LanguageSelectorPanel
          visible={isOpen}
          currentLocale={locale}
          locales={Config.locales}
          onLocaleChanged={() => setIsOpen(false)}
          onDismiss={() => setIsOpen(false)}
        />
      </AfterOpening>
    </>
  );
}

function HelpButton() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityLabel={t("kiosk.panels.help.title")}
        accessibilityRole="button"
        onPress={() => {
          Analytics.track(KioskEvents.KioskHelpPressed);
          setIsOpen(true);
        }}
        style={[border, tw`w-[72px]`]}
      >
        <CircleQuestionMark size={24} {...tw`text-black`} />
      </Pressable>
      <AfterOpening isOpen={isOpen}>
        <HelpPanel visible={isOpen} onDismiss={() => setIsOpen(false)} />
      </AfterOpening>
    </>
  );
}
