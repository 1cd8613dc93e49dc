import { useState } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { Popup, PopupActions, PopupContent, PopupHeader } from "@tarvik/rn-components/Popup";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  /** The code with which the price was last requested. */
  code: string;
  couponIsApplied: boolean;
  errorMessage: string | undefined;
  visible: boolean;
  loading: boolean;
  onDismiss: () => void;
  onSubmit: (code: string) => void;
}

export function PromoCodeModal({ visible, onDismiss, code, ...entry }: Props) {
  const { t } = useTranslation();
  const known = code.trim();
  return (
    <Popup name="PromoCodeModal" visible={visible} onDismiss={onDismiss} style={tw`max-w-[480px]`}>
      <PopupHeader title={t("kiosk.modals.promoCode.title")} onDismiss={onDismiss} />
      <Entry key={known} code={known} {...entry} />
    </Popup>
  );
}

type EntryProps = Omit<Props, "visible" | "onDismiss">;

function Entry({ code, couponIsApplied, errorMessage, loading, onSubmit }: EntryProps) {
  const { t } = useTranslation();
  const [text, setText] = useState(code);
  // Keyboards may add a space after a word.
  const typed = text.trim();
  const isKnown = typed !== "" && typed === code;
  const isRemoval = couponIsApplied && typed === "";

  const submit = () => {
    if (loading || (typed === "" && !isRemoval)) return;
    onSubmit(typed);
    Analytics.track(CouponEvents.CouponEntered, { coupon_id: typed, source: "manual_input" });
  };

  return (
    <>
      <PopupContent>
        <FormInput
          label={t("kiosk.modals.promoCode.label")}
          autoCapitalize="characters"
          autoComplete="off"
          autoCorrect={false}
          clearButtonMode="while-editing"
          message={isKnown && errorMessage}
          onChangeText={(next) => setText(next.toUpperCase())}
          onSubmitEditing={submit}
          returnKeyType="done"
          value={text}
        />
        {couponIsApplied && isKnown && (
          <Paragraph2 style={tw`mt-1 text-green-700`}>
            {t("kiosk.modals.promoCode.applied")}
          </Paragraph2>
        )}
      </PopupContent>
      <PopupActions>
        <Button
          testID="apply-button"
          disabled={typed === "" && !isRemoval}
          loading={loading}
          onPress={submit}
        >
          {t(`kiosk.modals.promoCode.${isRemoval ? "continue" : "add"}`)}
        </Button>
      </PopupActions>
    </>
  );
}
