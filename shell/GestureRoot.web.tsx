// Browsers need no root for gestures, and the library would weigh on every first load.
export { View as GestureRoot } from "react-native";
