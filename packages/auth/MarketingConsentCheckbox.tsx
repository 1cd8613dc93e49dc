import {
  MarketingConsentMethod,
  useMarketingConsentMethod,
} from "@tarvik/consent/useMarketingConsentMethod";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Checkbox } from "@tarvik/rn-components/Checkbox";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useEffect } from "react";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { useLocation } from "./useLocation";
import { useMarketingConsent } from "./useMarketingConsent";

/** Asks for marketing e-mails. The box is ticked from the start only where the law allows that. */
export function MarketingConsentCheckbox({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const location = useLocation();
  const isLocated = location !== undefined;
  const method = useMarketingConsentMethod(location);
  const allowsEmails = useMarketingConsent.useAllowsEmails();
  const label = t("cmp.marketingConsentCheckbox.label2");

  useEffect(() => {
    if (isLocated && allowsEmails === null) {
      useMarketingConsent.setState({ allowsEmails: method === MarketingConsentMethod.OptOut });
    }
  }, [isLocated, allowsEmails, method]);

  const toggle = () => useMarketingConsent.setState({ allowsEmails: !allowsEmails });
  return (
    // Takes up its space before the location is known, so that the button below stays in place.
    <View style={[tw`min-h-11 justify-center`, style]}>
      {isLocated && (
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={toggle}
          style={tw`flex-row items-center`}
        >
          <Checkbox
            accessibilityLabel={label}
            value={Boolean(allowsEmails)}
            onValueChange={toggle}
          />
          <Paragraph2 style={tw`ml-3 shrink text-neutral-900`}>{label}</Paragraph2>
        </Pressable>
      )}
    </View>
  );
}
