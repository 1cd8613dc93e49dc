import { useTranslation } from "@tarvik/i18n/useTranslation";
import Svg, { Path } from "react-native-svg";

import { AuthWithButton, type AuthWithButtonProps } from "./AuthWithButton";

type Props = Omit<AuthWithButtonProps, "Icon" | "label"> & { label?: string };

export function AuthWithGoogleButton({ label, ...props }: Props) {
  const { t } = useTranslation("auth");
  const text = label ?? t("cmp.authWithGoogleButton.label");
  return <AuthWithButton {...props} Icon={GoogleIcon} label={text} />;
}

function GoogleIcon(size: { width: number; height: number }) {
  return (
    <Svg viewBox="0 0 24 24" fill="none" strokeWidth={4} aria-hidden {...size}>
      <Path stroke="#EA4335" d="M18.13 6.86A8 8 0 0 0 5.07 8" />
      <Path stroke="#FBBC05" d="M5.07 8a8 8 0 0 0 0 8" />
      <Path stroke="#34A853" d="M5.07 16a8 8 0 0 0 12.07 2.13" />
      <Path stroke="#4285F4" d="M17.14 18.13A8 8 0 0 0 20 12h-8" />
    </Svg>
  );
}
