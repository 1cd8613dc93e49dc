import { View } from "react-native";

import { ItemsSelector, useBasket, useBasketDates, useBasketProducts } from "@/features/booking";
import { DatesSelector } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Title6 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { useSearch } from "../state/searchContext";

/** When and how many bags; every change counts at once. */
export function BasketFilters() {
  const { t } = useTranslation();
  const { stores } = useSearch();
  const dates = useBasketDates();
  const products = useBasketProducts();
  const [first] = stores;
  return (
    <View style={tw`gap-5 px-6 py-5`}>
      <View>
        <Title6 level={2} style={tw`mb-1 text-left text-black`}>
          {t("screen.search.basketFilters.dates.title")}
        </Title6>
        <DatesSelector
          currentDates={dates}
          onDatesChanged={(changed) => useBasket.getState().updateDates(changed)}
          store={first && { city: first.city, openingInfo: {} }}
        />
      </View>
      <View>
        <Title6 level={2} style={tw`mb-1 text-left text-black`}>
          {t("screen.search.basketFilters.items.title")}
        </Title6>
        <ItemsSelector
          items={products}
          onUpdate={(changed) => useBasket.getState().updateProducts(changed)}
        />
      </View>
    </View>
  );
}
