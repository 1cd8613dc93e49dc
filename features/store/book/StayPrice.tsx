/*
 * Prints the quoted total with its number of bags, or the store's lowest price if there is no
 * usable quote, or nothing if that price is empty too. It must be rendered inside a
 * CheckoutProvider, whose loading state dims the total.
 */
import { View } from "react-native";

import {
  type ParsedStorageSpot,
  useBasketBags,
  useCheckout,
  usePriceQuote,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Caption, Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** The price of the stay, or the store's lowest price while that isn't known. */
export function StayPrice({ store }: { store: Pick<ParsedStorageSpot, "formattedLowestPrice"> }) {
  const { t } = useTranslation();
  const { priceQuote, error } = usePriceQuote();
  const { loading } = useCheckout().checkout;
  const bags = useBasketBags();
  const price = store.formattedLowestPrice;

  // An error outranks a quote that is still there, so that its total isn't shown for a stay it may
  // not fit.
  if (!priceQuote || error) {
    return price ? (
      <Paragraph2 style={tw`text-black`}>
        {t("screen.locationDetails.altPriceCopyV5", { price })}
      </Paragraph2>
    ) : null;
  }
  // The quote's own bag count comes first, since it belongs to the total above it: with 2 in the
  // quote and 3 in the basket, this says 2.
  return (
    <View aria-busy={loading} aria-live="polite">
      <Title4 role="none" style={tw`text-black ${loading ? "opacity-40" : ""}`}>
        {formatStripeAmount(priceQuote.totalToPayWithCard, priceQuote.currency)}
      </Title4>
      <Caption style={tw`text-neutral-800`}>
        {t("screen.search.searchFilter.bagCount", { count: priceQuote.bags ?? bags })}
      </Caption>
    </View>
  );
}
