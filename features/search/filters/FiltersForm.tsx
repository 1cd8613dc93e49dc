import { Fragment, useState } from "react";

import { DEFAULT_FILTERS, type SearchFilters } from "@/features/booking";
import { Feature } from "@tarvik/config/keys";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { CheckboxPicture } from "@tarvik/rn-components/Checkbox";
import { ListItemButton, ListItemText } from "@tarvik/rn-components/ListItem";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";

import { useSearchFilters } from "../state/useSearchFilters";

const names: (keyof SearchFilters)[] = ["open24h", "highlyRated", "openNow", "lockers"];

/** Keeps the choices to itself until people apply them. Closing the sheet discards them. */
export function FiltersForm({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const stored = useSearchFilters.useFilters();
  const [filters, setFilters] = useState(stored);
  const hasLockers = useIsFeatureEnabled(Feature.Lockers);
  const canClear = Object.values(stored).some(Boolean);
  const rows = names.filter((name) => name !== "lockers" || hasLockers);

  function apply(next: SearchFilters) {
    useSearchFilters.getState().setFilters(next);
    onDone();
  }

  return (
    <>
      {rows.map((name, index) => {
        const title = t(`modal.searchFiltersModal.${name}`);
        return (
          <Fragment key={name}>
            {index > 0 && <Separator style={tw`mx-5 w-auto`} />}
            <ListItemButton
              accessibilityRole="checkbox"
              aria-checked={filters[name]}
              onPress={() => setFilters({ ...filters, [name]: !filters[name] })}
              style={tw`px-5`}
            >
              <ListItemText
                title={title}
                titleNumberOfLines={2}
                titleStyle={filters[name] && tw`text-primary`}
              />
              <CheckboxPicture value={filters[name]} />
            </ListItemButton>
          </Fragment>
        );
      })}
      <Button
        onPress={() => apply(filters)}
        testID="update-button"
        viewStyle={tw`mx-5 mt-4 ${canClear ? "mb-2" : "mb-5"}`}
      >
        {t("modal.searchFiltersModal.updateSearch")}
      </Button>
      {canClear && (
        <Button
          onPress={() => apply(DEFAULT_FILTERS)}
          testID="clear-button"
          textStyle={tw`text-black`}
          variant="ghost"
          viewStyle={tw`mx-5 mb-2`}
        >
          {t("modal.searchFiltersModal.clear")}
        </Button>
      )}
    </>
  );
}
