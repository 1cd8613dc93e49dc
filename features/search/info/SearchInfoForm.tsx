import { useState } from "react";
import { ScrollView, View } from "react-native";

import { getBasket, ItemsSelector, type ProductLine, useBasket } from "@/features/booking";
import { getPlaceSearch } from "@/features/places";
import { DatesSelector, moveToStoreHours, type StayDates } from "@/features/stay";
import { useBottomBarPadding } from "@/features/tab-bar";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { DateTime, isSameDay } from "@tarvik/utils/dateTime";

import { useSearch } from "../state/searchContext";
import { LocationSection } from "./LocationSection";

/** The part of the search bar that was pressed. */
export type SearchQuestion = "location" | "bags" | "dates";

interface SearchInfoFormProps {
  question: SearchQuestion;
  onDone: () => void;
  onClose: () => void;
}

function relativeDate(date: DateTime) {
  const now = DateTime.now();
  if (isSameDay(date, now)) return "same-day";
  return isSameDay(date, now.plus({ days: 1 })) ? "next-day" : "later";
}

/** A new place is searched at once, new bags and dates when "Search" is pressed. */
export function SearchInfoForm({ question, onDone, onClose }: SearchInfoFormProps) {
  const { t } = useTranslation();
  const { stores } = useSearch();
  const [isChoosingPlace, setIsChoosingPlace] = useState(false);
  // Undefined until somebody changes them: people who only look for a place have chosen nothing
  // else.
  const [dates, setDates] = useState<StayDates>();
  const [products, setProducts] = useState<ProductLine[]>();
  const basket = getBasket();
  const [first] = stores;
  const clock = first && { city: first.city, openingInfo: {} };

  function search() {
    const { checkIn, checkOut } = dates ?? basket;
    Analytics.track(InteractionEvents.SearchBarModalCTAPressed, {
      checkIn: relativeDate(checkIn),
      checkOut: relativeDate(checkOut),
      location: getPlaceSearch().search.query,
      changedDates: dates !== undefined,
    });
    // Correct the dates: if the sheet was open for long, they may be over by now.
    if (dates) useBasket.getState().updateDates(moveToStoreHours(dates, clock));
    if (products) useBasket.getState().updateProducts(products);
    onDone();
  }

  return (
    <>
      <ScrollView
        contentContainerStyle={tw`gap-6 p-5`}
        keyboardShouldPersistTaps="handled"
        style={tw`flex-1`}
      >
        <LocationSection isOpen={isChoosingPlace} onChangeOpen={setIsChoosingPlace} />
        {!isChoosingPlace && (
          <>
            <View>
              <Title5 level={3} style={tw`mb-1 text-black`}>
                {t("cmp.modals.searchInfoModal.dates.title")}
              </Title5>
              <DatesSelector
                currentDates={dates ?? basket}
                expandedByDefault={question === "dates"}
                onDatesChanged={(changed) => {
                  Analytics.track(InteractionEvents.SearchBarModalDateAndTimeChanged);
                  setDates(changed);
                }}
                store={clock}
              />
            </View>
            <View>
              <Title5 level={3} style={tw`mb-1 text-black`}>
                {t("cmp.modals.searchInfoModal.bags.title")}
              </Title5>
              <ItemsSelector items={products ?? basket.products} onUpdate={setProducts} />
            </View>
          </>
        )}
      </ScrollView>
      {!isChoosingPlace && <Footer onClose={onClose} onSearch={search} />}
    </>
  );
}

function Footer({ onClose, onSearch }: { onClose: () => void; onSearch: () => void }) {
  const { t } = useTranslation();
  const padding = useBottomBarPadding();
  return (
    <View style={[tw`gap-1 bg-white px-5 pt-3 shadow-lg`, padding]}>
      <Button onPress={onSearch} testID="search-button">
        {t("modal.searchInfoModal.footerCta.search")}
      </Button>
      <Button onPress={onClose} textStyle={tw`text-black`} variant="ghost">
        {t("modal.searchInfoModal.footerCta.close")}
      </Button>
    </View>
  );
}
