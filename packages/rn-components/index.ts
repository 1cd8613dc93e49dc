export { tw } from "@tarvik/theme/tw";
export { useAppColorScheme, useDeviceContext } from "twrnc";
export { loadFonts } from "@tarvik/theme/loadFonts";
export { DeviceContext } from "@tarvik/theme/DeviceContext";
export { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
export { useBottomNavigation } from "@tarvik/theme/useBottomNavigation";
export { getWindowDimensions } from "@tarvik/theme/getWindowDimensions";
export { isSafari, isSafariIPhone } from "@tarvik/theme/browser";
export { styleFromInputState, styleFromPressableState } from "@tarvik/theme/interactionStyles";
export { Text } from "./Text";
export { TextInput } from "./TextInput";
export { Button } from "./Button";
export { Image, type ImageProps } from "./Image";
export {
  VectorAnimationView,
  type VectorAnimation,
  type VectorAnimationHandle,
} from "./VectorAnimationView";
export { LogoAnimation } from "./LogoAnimation";
export { Logo } from "./Logo";
export { Avatar } from "./Avatar";
export { Head } from "./Head";
export { FAB } from "./FAB";
export {
  ScreenHeader,
  ScreenHeaderIcon,
  ScreenHeaderText,
  ScreenHeaderTextSkeleton,
} from "./ScreenHeader";
export { Breadcrumb } from "./Breadcrumb";
export { NavigationBar, NavigationBarBrand, NavigationBarLink } from "./NavigationBar";
export { TabSelector } from "./TabSelector";
export { Tabs } from "./Tabs";
export { TOAST_TYPES, useToast, type ToastOptions } from "./useToast";
export { ToastProvider } from "./ToastProvider";
export { CustomToast } from "./CustomToast";
export { NoConnectionToast } from "./NoConnectionToast";
export { Skeleton } from "./Skeleton";
export { Alert } from "./Alert";
export { AlertBanner, AlertBannerType } from "./AlertBanner";
export { State, StateImage } from "./State";
export { Loader } from "./Loader";
export { GenericModalContent } from "./GenericModalContent";
export { CallToAction } from "./CallToAction";
export { PolyfillFlatListRefreshing } from "./PolyfillFlatListRefreshing";
export { RatingStars } from "./RatingStars";
export { Rating, RatingSkeleton } from "./Rating";
export { Tag } from "./Tag";
export { Badge } from "./Badge";
export { DataDisplay, DataDisplaySkeleton } from "./DataDisplay";
export { Separator } from "./Separator";
export * from "./ListItem";
export { FeatureList } from "./FeatureList";
export { StepList } from "./StepList";
export { PlaceList, PlaceListItem } from "./PlaceList";
export { ActionList } from "./ActionList";
export { Review } from "./Review";
export { PriceQuoteItem, PriceQuoteTotal, PriceQuoteTotalSkeleton } from "./PriceQuoteItem";
export { ImageSlider } from "./ImageSlider";
export { FullScreenImageSlider } from "./FullScreenImageSlider";
export * from "./illustrations";
