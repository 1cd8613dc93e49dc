import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";
import CircleHelp from "lucide-react-native/icons/circle-question-mark";
import { useState, type ComponentType } from "react";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { Button } from "./Button";
import { SlideIn, SlideInActions, SlideInContent, SlideInHeader } from "./SlideIn";
import { Paragraph1, Paragraph2 } from "./typography";

export interface TooltipProps {
  title: string;
  message: string;
  confirmText: string;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
  Icon?: ComponentType<any>;
}

/** An icon that explains something: in a slide-in on compact layouts, in a bubble on wide ones. */
export function Tooltip(props: TooltipProps) {
  return prefixMatchSmallOrNative() ? <SheetTooltip {...props} /> : <BubbleTooltip {...props} />;
}

function SheetTooltip({
  title,
  message,
  confirmText,
  style,
  iconStyle,
  Icon = CircleHelp,
}: TooltipProps) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <View style={style}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={title}
        hitSlop={14}
        onPress={() => setOpen(true)}
        style={iconStyle}
      >
        <Icon {...tw`h-4 w-4 text-black`} />
      </Pressable>
      <SlideIn name="Tooltip" visible={open} onDismiss={close}>
        <SlideInHeader title={title} onDismiss={close} />
        <SlideInContent>
          <Paragraph1 style={tw`text-center`}>{message}</Paragraph1>
        </SlideInContent>
        <SlideInActions>
          <Button onPress={close}>{confirmText}</Button>
        </SlideInActions>
      </SlideIn>
    </View>
  );
}

function BubbleTooltip({ message, style, iconStyle, Icon = CircleHelp }: TooltipProps) {
  const [open, setOpen] = useState(false);
  const show = () => setOpen(true);
  const hide = () => setOpen(false);
  return (
    <View style={[tw`z-10`, style]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={message}
        onHoverIn={show}
        onHoverOut={hide}
        onFocus={show}
        onBlur={hide}
        style={iconStyle}
      >
        <Icon {...tw`h-4 w-4 text-black`} />
      </Pressable>
      {open && (
        <View
          aria-hidden
          pointerEvents="none"
          style={tw`absolute bottom-full left-1/2 -ml-[150px] mb-2 w-[300px] rounded-lg bg-white p-4 shadow-lg`}
        >
          <Paragraph2>{message}</Paragraph2>
        </View>
      )}
    </View>
  );
}
