import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";

import { BagsEditor } from "./bags/EditBagsModal";
import { DatesEditor } from "./dates/DatesModal";
import { DurationModal } from "./lazyParts";

/** Loads the code for changing bags and dates, so that a tap opens it at once. */
export function preloadStayEditors() {
  BagsEditor.preload();
  if (prefixMatchSmallOrNative()) DatesEditor.preload();
  else DurationModal.preload();
}
