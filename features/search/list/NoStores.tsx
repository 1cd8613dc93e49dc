import { useState } from "react";
import { ScrollView, View } from "react-native";
import SlidersHorizontal from "lucide-react-native/icons/sliders-horizontal";

import { DEFAULT_FILTERS } from "@/features/booking";
import { getPlaceSearch } from "@/features/places";
import { useTranslation, usePlaceTranslation } from "@tarvik/i18n/useTranslation";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { Button } from "@tarvik/rn-components/Button";
import { NoStoresIllustration } from "@tarvik/rn-components/illustrations/NoStoresIllustration";
import { State } from "@tarvik/rn-components/State";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";

import { useSearchFilters } from "../state/useSearchFilters";

const cities = ["New York", "London", "Chicago", "Rome"];

/**
 * Says that there are no stores here, and offers cities that have some. If filters are on, it first
 * offers to clear them.
 */
export function NoStores({ hiddenHeight = 0 }: { hiddenHeight?: number }) {
  const { t } = useTranslation();
  const { t: tApp } = useTranslation("rn-app");
  const [translatePlace] = usePlaceTranslation();
  const toast = useToast();
  const [searched, setSearched] = useState<string>();

  const filters = useSearchFilters.useFilters();
  const elsewhere = t("screen.search.storeList.instruction");
  const isFiltered = Object.values(filters).some(Boolean);

  async function search(city: string) {
    setSearched(city);
    try {
      await getPlaceSearch().searchByAddress(city);
    } catch {
      toast.error(tApp(SOMETHING_WENT_WRONG));
    } finally {
      setSearched(undefined);
    }
  }

  return (
    <ScrollView
      contentContainerStyle={[
        tw`items-center gap-5 px-5 pt-4`,
        { paddingBottom: 24 + hiddenHeight },
      ]}
    >
      <State
        // Keep the picture small, so that the first cities show above a phone's tabs.
        illustration={<NoStoresIllustration height={96} width={96} />}
        text={!isFiltered && elsewhere}
        title={t("screen.search.storeList.title")}
        titleStyle={tw`mt-4 text-xl leading-7`}
      />
      {isFiltered && (
        <>
          <Button
            Icon={SlidersHorizontal}
            onPress={() => useSearchFilters.getState().setFilters(DEFAULT_FILTERS)}
          >
            {t("modal.searchFiltersModal.clear")}
          </Button>
          <Paragraph2 style={tw`max-w-[300px] text-center text-neutral-800`}>
            {elsewhere}
          </Paragraph2>
        </>
      )}
      <View style={tw`flex-row flex-wrap justify-center gap-3`}>
        {cities.map((city) => (
          <Button
            key={city}
            disabled={searched !== undefined && searched !== city}
            loading={searched === city}
            onPress={() => void search(city)}
            variant="secondary"
          >
            {translatePlace(city)}
          </Button>
        ))}
      </View>
    </ScrollView>
  );
}
