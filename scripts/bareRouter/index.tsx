import { Text } from "react-native";

/** A page without any app. `measureColdStart.ts` compares the app's start with it. */
export default function BareScreen() {
  return <Text>Hello</Text>;
}
