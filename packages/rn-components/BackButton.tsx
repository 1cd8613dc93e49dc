import ArrowLeft from "lucide-react-native/icons/arrow-left";

import { tw } from "@tarvik/theme/tw";

import { FAB, type FABProps } from "./FAB";
import { useBackPress } from "./useBackPress";
import { useControlLabels } from "./useControlLabels";

interface Props extends Omit<FABProps, "onPress"> {
  onPress: () => void;
}

/** The back button of every page. The phone's own Back does the same. */
export function BackButton({ viewStyle, children = <ArrowLeft />, ...props }: Props) {
  const labels = useControlLabels();
  useBackPress(props.onPress);
  return (
    <FAB accessibilityLabel={labels.back} {...props} viewStyle={[tw`self-start`, viewStyle]}>
      {children}
    </FAB>
  );
}
