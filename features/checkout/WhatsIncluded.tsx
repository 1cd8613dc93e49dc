import { type StyleProp, View, type ViewStyle } from "react-native";
import Check from "lucide-react-native/icons/check";

import {
  partnerAcquiredExceptions,
  useBasket,
  usePriceQuote,
  useStorageSpot,
} from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** The services that come with the booking. */
export function WhatsIncluded({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { includedInsurance, includedSupport } = partnerAcquiredExceptions({
    serviceFee: usePriceQuote().priceQuote?.serviceFee.total ?? 0,
    partnershipInfo: useStorageSpot()?.partnershipInfo,
    reservationSource: useBasket(({ basket }) => basket.reservationSource),
  });
  const services = [
    includedInsurance && t("screens.checkout.whatsIncluded.protection"),
    t("screens.checkout.whatsIncluded.cancellationV2"),
    includedSupport && t("screens.checkout.whatsIncluded.support"),
  ].filter((service) => service !== false);
  return (
    <View style={[tw`gap-3`, style]}>
      <Title5 level={2}>{t("screens.checkout.whatsIncluded.title")}</Title5>
      <View role="list" style={tw`gap-2`}>
        {services.map((service) => (
          <View key={service} role="listitem" style={tw`flex-row items-center gap-2`}>
            <Check {...tw`text-primary`} aria-hidden size={18} />
            <Paragraph2 style={tw`shrink text-black`}>{service}</Paragraph2>
          </View>
        ))}
      </View>
    </View>
  );
}
