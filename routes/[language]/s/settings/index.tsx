import { SettingsScreen } from "@/features/accounts/SettingsScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(SettingsScreen);
