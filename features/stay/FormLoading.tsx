import { View } from "react-native";

import { Spinner } from "@tarvik/rn-components/Spinner";
import { tw } from "@tarvik/theme/tw";

/** While a sheet's code is on its way. */
export function FormLoading() {
  return (
    <View style={tw`h-72 items-center justify-center`}>
      <Spinner />
    </View>
  );
}
