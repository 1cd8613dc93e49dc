import { useState } from "react";
import { Redirect } from "expo-router";

import { useUser } from "@/features/customer";
import { isVerifiedTarvikian } from "@tarvik/auth/isVerifiedTarvikian";
import { Config } from "@tarvik/config/config";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { DeveloperScreen as DeveloperFrame } from "@tarvik/rn-app/developer/DeveloperScreen";
import { FoundLink } from "@tarvik/rn-app/developer/FoundLink";
import { RecordedEvents } from "@tarvik/rn-app/developer/RecordedEvents";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

import { authRequired } from "../authRequired";
import { useGoBackToSettings } from "../useGoBackToSettings";
import { DateTimeTests } from "./DateTimeTests";
import { FeatureFlags } from "./FeatureFlags";
import { KioskOptions } from "./KioskOptions";

function DeveloperTools() {
  const onGoBack = useGoBackToSettings();
  return (
    <DeveloperFrame onGoBack={onGoBack} config={Config}>
      <KioskOptions />
      <DateTimeTests />
      <FeatureFlags />
      <RecordedEvents />
      <FoundLink />
    </DeveloperFrame>
  );
}

const StaffOnly = authRequired(function StaffTools() {
  const { user, loading } = useUser();
  const { language } = useLocale();
  if (loading) return <ScreenLoader />;
  if (isVerifiedTarvikian(user)) return <DeveloperTools />;
  return <Redirect href={{ pathname: AppRoute.Settings, params: { language } }} />;
});

/** In production, only staff may use these tools. */
export function DeveloperScreen() {
  const [isProduction] = useState(() => Config.id === "PRODUCTION");
  return isProduction ? <StaffOnly /> : <DeveloperTools />;
}
