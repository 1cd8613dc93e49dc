import { tw } from "@tarvik/theme/tw";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { SheetDragArea } from "./Sheet";
import { Title4 } from "./typography";

export interface PanelHeaderProps {
  title?: string;
  showBackButton?: boolean;
  onBack?: () => void;
  onClose?: () => void;
  /** Before the close button. */
  headerActions?: ReactNode;
  /** Right after the title. */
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
  return (
    <SheetDragArea>
      <View style={[tw`min-h-14 w-full flex-row items-center bg-white px-6 md:p-6`, style]}>
        {showBackButton && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Back"
            hitSlop={12}
            onPress={onBack}
            style={tw`mr-4`}
          >
            <ArrowLeft {...tw`h-5 w-5 text-black`} />
          </Pressable>
        )}
        <View style={[tw`flex-1 flex-row items-center gap-2`, titleWrapperStyle]}>
          <Title4
            level={2}
            aria-hidden={!title}
            // Tight lines cut the letters' tails, so only as tight as they allow.
            style={[tw`text-left leading-6`, titleStyle, !title && tw`opacity-0`]}
          >
            {title}
          </Title4>
          {headerAddons}
        </View>
        <View style={tw`flex-row items-center gap-6 pl-4`}>
          {headerActions}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Close"
            hitSlop={12}
            onPress={onClose}
          >
            <X {...tw`h-5 w-5 text-black`} />
          </Pressable>
        </View>
      </View>
    </SheetDragArea>
  );
}
