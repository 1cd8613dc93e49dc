import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";
import CircleHelp from "lucide-react-native/icons/circle-question-mark";
import { useRef, useState, type ComponentType } from "react";
import { Dimensions, Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { Button } from "./Button";
import { SlideIn, SlideInActions, SlideInContent, SlideInHeader } from "./SlideIn";
import { SmallPressable } from "./SmallPressable";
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
      <SmallPressable
        accessibilityRole="button"
        accessibilityLabel={title}
        room={14}
        onPress={() => setOpen(true)}
        style={iconStyle}
      >
        <Icon {...tw`h-4 w-4 text-black`} />
      </SmallPressable>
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

const BUBBLE_WIDTH = 300;
const EDGE = 8;

function BubbleTooltip({ message, style, iconStyle, Icon = CircleHelp }: TooltipProps) {
  const icon = useRef<View>(null);
  const [left, setLeft] = useState<number>();
  const show = () =>
    icon.current?.measureInWindow((x, _, width) => {
      const centred = x + (width - BUBBLE_WIDTH) / 2;
      const last = Dimensions.get("window").width - BUBBLE_WIDTH - EDGE;
      setLeft(Math.max(EDGE, Math.min(centred, last)) - x);
    });
  const hide = () => setLeft(undefined);
  return (
    <View ref={icon} style={[tw`z-10`, style]}>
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
      {left !== undefined && (
        <View
          aria-hidden
          style={[
            tw`absolute bottom-full mb-2 rounded-lg bg-white p-4 shadow-lg`,
            { left, width: BUBBLE_WIDTH, pointerEvents: "none" },
          ]}
        >
          <Paragraph2>{message}</Paragraph2>
        </View>
      )}
    </View>
  );
}
