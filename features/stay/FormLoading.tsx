import { View } from "react-native";

import { Spinner } from "@tarvik/rn-components/Spinner";
import { tw } from "@tarvik/theme/tw";

/** Shown while a sheet's code is loading. */
export function FormLoading() {
  return (
    <View style={tw`h-72 items-center justify-center`}>
      <Spinner />
    </View>
  );
}
