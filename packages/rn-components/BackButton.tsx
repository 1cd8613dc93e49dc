import ArrowLeft from "lucide-react-native/icons/arrow-left";

import { tw } from "@tarvik/theme/tw";

import { FAB, type FABProps } from "./FAB";
import { useControlLabels } from "./useControlLabels";

/** A back button for screens without a header. */
export function BackButton({ viewStyle, ...props }: Omit<FABProps, "children">) {
  const labels = useControlLabels();
  return (
    <FAB accessibilityLabel={labels.back} {...props} viewStyle={[tw`self-start`, viewStyle]}>
      <ArrowLeft />
    </FAB>
  );
}
