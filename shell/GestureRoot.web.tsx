// Browsers need no gesture root. Without that library, the first page loads faster.
export { View as GestureRoot } from "react-native";
