export { BottomBar } from "./BottomBar";
export { TabPage } from "./TabPage";
export { useBottomBar } from "./useBottomBar";
export { useBottomBarPadding } from "./useBottomBarPadding";
export { useFootBar } from "./useFootBar";
