import { ComingScreen } from "@/shell/ComingScreen";
import { withScreenFade } from "@tarvik/navigation/withStackScreenOptions";

export default withScreenFade(ComingScreen);
