import { ComingScreen } from "@/shell/ComingScreen";
import { withStackScreenOptions } from "@tarvik/navigation/withStackScreenOptions";

export default withStackScreenOptions(ComingScreen, { presentation: "modal" });
