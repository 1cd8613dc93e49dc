import { Text } from "react-native";

/** The framework with nothing in it, which the app's own start is measured against. */
export default function BareScreen() {
  return <Text>Hello</Text>;
}
