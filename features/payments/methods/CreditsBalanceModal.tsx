import { Fragment } from "react";

import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import {
  Popup,
  PopupActions,
  PopupContent,
  PopupHeader,
  type PopupProps,
} from "@tarvik/rn-components/Popup";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import type { Balance } from "./types";

interface Props extends Omit<PopupProps, "name" | "children"> {
  userCredits: readonly Balance[];
  onDismiss: () => void;
}

/** Lists the credits in all currencies. */
export function CreditsBalanceModal({ userCredits, onDismiss, ...popupProps }: Props) {
  const { t } = useTranslation("payments");
  return (
    <Popup {...popupProps} name="CreditsBalanceModal" onDismiss={onDismiss}>
      <PopupHeader title={t("cmp.creditsBalanceModal.title")} onDismiss={onDismiss} />
      <PopupContent>
        {userCredits.map(({ amount, currency }, index) => (
          <Fragment key={currency}>
            {index > 0 && <Separator />}
            <Paragraph1 style={tw`py-3 text-black`}>
              {`${currency}: ${formatStripeAmount(amount, currency)}`}
            </Paragraph1>
          </Fragment>
        ))}
      </PopupContent>
      <PopupActions>
        <Button onPress={onDismiss}>{t("cmp.creditsBalanceModal.done")}</Button>
      </PopupActions>
    </Popup>
  );
}
