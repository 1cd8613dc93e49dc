import { loadAsync } from "expo-font";

export function registerFontFaces() {
  return loadAsync({
    InstrumentSans_Regular: require("../../assets/fonts/InstrumentSans-Regular.ttf"),
    InstrumentSans_Medium: require("../../assets/fonts/InstrumentSans-Medium.ttf"),
    InstrumentSans_SemiBold: require("../../assets/fonts/InstrumentSans-SemiBold.ttf"),
    InstrumentSans_Bold: require("../../assets/fonts/InstrumentSans-Bold.ttf"),
  });
}
