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
export { Table, TableCell, TableCol, TableCols, TableRow, TableRows, TableWrapper } from "./Table";
export { ImageSlider } from "./ImageSlider";
export { FullScreenImageSlider } from "./FullScreenImageSlider";
export * from "./illustrations";
export { Modal, type ModalProps } from "./Modal";
export { ModalBackdrop } from "./ModalBackdrop";
export { ModalContent } from "./ModalContent";
export type { OverlayProps } from "./overlayTypes";
export { useKeyboard } from "./useKeyboard";
export { SlideIn, SlideInActions, SlideInContent, SlideInHeader } from "./SlideIn";
export { Popup, PopupActions, PopupContent, PopupHeader } from "./Popup";
export { ResponsiveSlideIn } from "./ResponsiveSlideIn";
export { Tooltip } from "./Tooltip";
export { BottomSheetFlatList } from "./BottomSheetFlatList";
export { BottomSheetHandle } from "./BottomSheetHandle";
export { Panel } from "./Panel";
export { PanelStep } from "./PanelStep";
export { Stepper, type StepperState } from "./Stepper";
export { Wizard, WizardStep } from "./Wizard";
export { Accordion } from "./Accordion";
export { ExpandingView } from "./ExpandingView";
export { GrowView } from "./GrowView";
export { Form, type FormFieldProps } from "./Form";
export { Input } from "./Input";
export { FormInput } from "./FormInput";
export { PressableInput } from "./PressableInput";
export { FormPressableInput } from "./FormPressableInput";
export { useHover } from "./useHover";
export { useTextInputAutoFocus } from "./useTextInputAutoFocus";
export { Switch } from "./Switch";
export { NumberSelector } from "./NumberSelector";
export { Checkbox } from "./Checkbox";
export { Radio } from "./Radio";
export { RadioList, RadioListItem, type RadioListOption } from "./RadioList";
export { RadioButton } from "./RadioButton";
export { FormRadioCardList, RadioCardList, type RadioCardOption } from "./RadioCardList";
export { Chip } from "./Chip";
export { ChipGroup, type ChipItem } from "./ChipGroup";
export { ToggleChipGroup } from "./ToggleChipGroup";
export { ThumbsSurvey } from "./ThumbsSurvey";
export { OneTimeCodeInput } from "./OneTimeCodeInput";
export { PhoneNumberInput, type PhoneNumberValue } from "./PhoneNumberInput";
export { FormPhoneNumberInput } from "./FormPhoneNumberInput";
export { makeOption, Picker, type SelectOption } from "./Picker";
export { Select } from "./Select";
export { FormSelect } from "./FormSelect";
export { Calendar } from "./Calendar";
export {
  DateTimePicker,
  defaultFormatEndDate,
  defaultFormatStartDate,
  parseTimeToNumber,
  type DateTimePickerHandle,
  type DateTimePickerStrings,
} from "./DateTimePicker";
