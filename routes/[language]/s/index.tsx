import { SearchScreen } from "@/features/search/screens/SearchScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(SearchScreen);
