import { useLayoutEffect } from "react";
import { useWindowDimensions } from "react-native";

import { useScreenName } from "@tarvik/navigation/useScreenName";
import { hasWideLayout } from "@tarvik/navigation/wideScreens";
import { DeviceContext } from "@tarvik/theme/DeviceContext";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { tellLayoutChange } from "@tarvik/theme/useIsCompact";

const WIDTH = 512;

// The transform ties overlays, which are fixed to the window, to the column instead.
const css = `
@media (min-width: ${WIDTH + 1}px) {
  html:not([data-wide]) { background: ${theme.color("neutral-200")}; }
  html:not([data-wide]) body {
    width: ${WIDTH}px; margin: 0 auto; background: white; transform: translate(0);
  }
}
@media (prefers-reduced-motion: reduce) {
  *, ::before, ::after { animation-duration: 1ms !important; animation-iteration-count: 1 !important;
    transition-duration: 1ms !important; }
}`;

const style = document.createElement("style");
style.textContent = css;
document.head.append(style);

/** A wide window shows the phone's layout in its middle, save for screens that can use the room. */
export function PhoneColumn() {
  const { width, height } = useWindowDimensions();
  const isWide = hasWideLayout(useScreenName());
  useLayoutEffect(() => {
    document.documentElement.toggleAttribute("data-wide", isWide);
  }, [isWide]);
  return (
    <>
      <DeviceContext />
      <ColumnWidth width={isWide ? width : Math.min(width, WIDTH)} height={height} />
    </>
  );
}

interface Size {
  width: number;
  height: number;
}

/** Comes after the device's own size has been set. */
function ColumnWidth(column: Size) {
  // The types leave it out.
  (tw as unknown as { setWindowDimensions: (size: Size) => void }).setWindowDimensions(column);
  useLayoutEffect(tellLayoutChange, [column.width]);
  return null;
}
