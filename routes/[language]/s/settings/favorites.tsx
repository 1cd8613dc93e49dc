import { FavoritesScreen } from "@/features/store/favorites/FavoritesScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(FavoritesScreen);
