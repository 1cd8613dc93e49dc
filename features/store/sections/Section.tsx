import { cloneElement, type ReactElement } from "react";
import { Pressable, View, type ViewProps } from "react-native";
import ChevronRight from "lucide-react-native/icons/chevron-right";

import { Paragraph1, Title5 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

interface SectionProps extends ViewProps {
  onPress?: () => void;
  title: string;
  description: string;
  icon: ReactElement;
}

/** A paragraph with a title. If there is more to read, a tap opens it. */
export function Section({ onPress, title, description, icon, style, ...props }: SectionProps) {
  const content = (
    <>
      <View style={tw`flex-row items-center gap-2`}>
        {cloneElement(icon, { size: 18, color: theme.color("neutral-800") } as object)}
        <Title5 level={2} style={tw`flex-1 text-left text-black`}>
          {title}
        </Title5>
        {onPress && <ChevronRight {...tw`h-5 w-5 text-neutral-800`} />}
      </View>
      <Paragraph1 style={tw`text-neutral-800`}>{description.trim()}</Paragraph1>
    </>
  );
  const look = tw`gap-2 py-5`;
  if (!onPress) {
    return (
      <View {...props} style={[look, style]}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      {...props}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [look, pressed && tw`opacity-60`, style]}
    >
      {content}
    </Pressable>
  );
}
