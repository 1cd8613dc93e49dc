import { tw } from "@tarvik/theme/tw";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { SheetDragArea } from "./Sheet";
import { SmallPressable } from "./SmallPressable";
import { Title4 } from "./typography";
import { useBackPress } from "./useBackPress";
import { useControlLabels } from "./useControlLabels";

export interface PanelHeaderProps {
  title?: string;
  showBackButton?: boolean;
  onBack?: () => void;
  onClose?: () => void;
  /** Shown before the close button. */
  headerActions?: ReactNode;
  /** Shown right after the title. */
  headerAddons?: ReactNode;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  titleWrapperStyle?: StyleProp<ViewStyle>;
}

export function PanelHeader({
  title,
  showBackButton = false,
  onBack,
  onClose,
  headerActions,
  headerAddons,
  style,
  titleStyle,
  titleWrapperStyle,
}: PanelHeaderProps) {
  const labels = useControlLabels();
  useBackPress(showBackButton ? onBack : undefined);
  return (
    <SheetDragArea>
      <View style={[tw`min-h-14 w-full flex-row items-center bg-white px-6 py-2 md:p-6`, style]}>
        {showBackButton && (
          <SmallPressable
            accessibilityRole="button"
            accessibilityLabel={labels.back}
            room={12}
            onPress={onBack}
            style={tw`mr-4`}
          >
            <ArrowLeft {...tw`h-5 w-5 text-black`} />
          </SmallPressable>
        )}
        <View style={[tw`flex-1 flex-row items-center gap-2`, titleWrapperStyle]}>
          <Title4
            level={2}
            aria-hidden={!title}
            // With a smaller line height, the lower ends of letters would be cut off.
            style={[tw`min-w-0 shrink text-left leading-6`, titleStyle, !title && tw`opacity-0`]}
          >
            {title}
          </Title4>
          {headerAddons}
        </View>
        <View style={tw`flex-row items-center gap-6 pl-4`}>
          {headerActions}
          <SmallPressable
            accessibilityRole="button"
            accessibilityLabel={labels.close}
            room={12}
            onPress={onClose}
          >
            <X {...tw`h-5 w-5 text-black`} />
          </SmallPressable>
        </View>
      </View>
    </SheetDragArea>
  );
}
