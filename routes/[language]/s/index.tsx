import { SearchScreen } from "@/features/search/screens/SearchScreen";
import { mapStands } from "@tarvik/map/mapStands";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";

/**
 * On phones, "Book this store" on the first card leads right to the checkout. Its code comes after
 * the map's.
 */
async function loadCheckout() {
  await mapStands;
  if (prefixMatchSmallOrNative()) await import("./location/[locationId]/book");
}

export default withScreenFade(withNextScreen(SearchScreen, loadCheckout));
