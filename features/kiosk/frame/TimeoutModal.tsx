import { useEffect, useState } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Popup, PopupActions, PopupContent, PopupHeader } from "@tarvik/rn-components/Popup";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { useKioskTimeout } from "../visit/KioskTimeoutProvider";

/** Counts the last seconds before the kiosk starts over, and lets the guest stay. */
export function TimeoutModal() {
  const { t } = useTranslation();
  const { endsAt, resetTimeout } = useKioskTimeout();
  const visible = endsAt !== undefined;
  return (
    <Popup
      name="KioskTimeoutModal"
      visible={visible}
      onDismiss={resetTimeout}
      style={tw`max-w-[480px]`}
    >
      <PopupHeader title={t("kiosk.modals.timeout.title")} onDismiss={resetTimeout} />
      <PopupContent style={tw`gap-4`}>
        <Paragraph1 style={tw`text-center`}>{t("kiosk.modals.timeout.text")}</Paragraph1>
        <SecondsLeft endsAt={endsAt} />
      </PopupContent>
      <PopupActions>
        <Button onPress={resetTimeout}>{t("kiosk.modals.timeout.button")}</Button>
      </PopupActions>
    </Popup>
  );
}

function SecondsLeft({ endsAt }: { endsAt: number | undefined }) {
  const { t } = useTranslation();
  const [now, setNow] = useState(() => performance.now());
  useEffect(() => {
    if (endsAt === undefined) return;
    const timer = setInterval(() => setNow(performance.now()), 250);
    return () => clearInterval(timer);
  }, [endsAt]);
  const secondsLeft = endsAt === undefined ? 0 : Math.max(0, Math.ceil((endsAt - now) / 1000));
  return (
    <Text style={tw`text-center text-4xl font-bold`}>
      {t("kiosk.modals.timeout.text1", { secondsLeft })}
    </Text>
  );
}
