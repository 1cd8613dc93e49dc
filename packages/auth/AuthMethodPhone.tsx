import { Analytics } from "@tarvik/analytics/analytics";
import { AuthEvents } from "@tarvik/analytics/events";
import { getCurrentLocale } from "@tarvik/i18n/appTranslator";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { FormPhoneNumberInput } from "@tarvik/rn-components/FormPhoneNumberInput";
import type { PhoneNumberValue } from "@tarvik/rn-components/PhoneNumberInput";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { View } from "react-native";

interface Props {
  /** What was typed before, in international form. */
  initialValue?: string;
  onChange?: (phone: string) => void;
  /** Called with the number in international form. */
  onSubmit: (phone: string) => unknown;
}

export function AuthMethodPhone({ initialValue, onChange, onSubmit }: Props) {
  const { t } = useTranslation("auth");
  const [phone, setPhone] = useState<PhoneNumberValue>();
  const [wasLeft, setWasLeft] = useState(false);

  const error = !phone?.number
    ? t("cmp.loginWithCodeFormPhone.required")
    : !phone.valid && t("cmp.loginWithCodeFormPhone.notValid");
  const submit = () => {
    setWasLeft(true);
    if (phone?.valid) onSubmit(phone.number);
  };

  return (
    <View>
      <FormPhoneNumberInput
        label={t("cmp.loginWithCodeFormPhone.label")}
        message={wasLeft && error}
        number={initialValue}
        defaultCountry={getCurrentLocale()?.countryCode}
        onChange={(value) => {
          setPhone(value);
          onChange?.(value?.number ?? "");
        }}
        onCountryChange={(country) =>
          Analytics.track(AuthEvents.ChangedPhoneCountryCode, { country })
        }
        onBlur={() => setWasLeft(true)}
        onSubmitEditing={submit}
        clearButtonMode="while-editing"
        titleString={t("cmp.loginWithCodeFormPhone.title")}
        doneString={t("cmp.loginWithCodeFormPhone.done")}
        cancelString={t("cmp.loginWithCodeFormPhone.cancel")}
        searchPlaceholder={t("cmp.loginWithCodeFormPhone.searchPlaceholder")}
      />
      <Button disabled={Boolean(error)} onPress={submit} viewStyle={tw`mt-6 w-full`}>
        {t("cmp.loginWithCodeFormPhone.cta")}
      </Button>
    </View>
  );
}
