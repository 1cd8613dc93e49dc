export enum KioskScreen {
  StartScreen = "StartScreen",
  DurationPicker = "DurationPicker",
  BagPickerScreen = "BagPickerScreen",
  AreYouAGuestScreen = "AreYouAGuestScreen",
  PersonalInfoScreen = "PersonalInfoScreen",
  SummaryScreen = "SummaryScreen",
  SettingsScreen = "SettingsScreen",
  ConfirmationScreen = "ConfirmationScreen",
}

/** The screen to which "Back" leads from each screen. */
export const BACK_BUTTON_ACTION: Record<KioskScreen, KioskScreen | undefined> = {
  [KioskScreen.StartScreen]: undefined,
  [KioskScreen.DurationPicker]: KioskScreen.BagPickerScreen,
  [KioskScreen.BagPickerScreen]: KioskScreen.StartScreen,
  [KioskScreen.AreYouAGuestScreen]: KioskScreen.StartScreen,
  [KioskScreen.PersonalInfoScreen]: KioskScreen.SummaryScreen,
  [KioskScreen.SummaryScreen]: KioskScreen.DurationPicker,
  [KioskScreen.SettingsScreen]: undefined,
  [KioskScreen.ConfirmationScreen]: KioskScreen.StartScreen,
};

export interface KioskScreenProps {
  setScreen: (screen: KioskScreen) => void;
}
