import { Text } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useScreenName } from "@tarvik/navigation/useScreenName";
import { useHeadingRef } from "@tarvik/rn-components/HeadingFocus";

// Hides the text from view, while screen readers still read it aloud.
const unseen = {
  position: "absolute",
  width: 1,
  height: 1,
  overflow: "hidden",
  clipPath: "inset(50%)",
};

/**
 * People who can't see a page find their way by its main heading. The search and the menu have
 * none, so this adds a hidden one.
 */
export function ScreenHeading() {
  const { t } = useTranslation();
  const name = useScreenName();
  const isMissing = name === "Search" || name === "Settings";
  const heading = useHeadingRef(isMissing && 1);
  if (!isMissing) return null;
  return (
    <Text ref={heading} role="heading" aria-level={1} style={unseen as object}>
      {t(name === "Search" ? "app.defaultTitle" : "cmp.navigationHeader.menu")}
    </Text>
  );
}
