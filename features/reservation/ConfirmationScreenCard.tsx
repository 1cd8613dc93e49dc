import type { ReactNode } from "react";
import { type StyleProp, type TextStyle, View, type ViewProps } from "react-native";

import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props extends ViewProps {
  title?: string;
  /** Stands at the right end of the heading's row. */
  titleComponent?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
}

/** A card for facts on a booking's page. */
export function ConfirmationScreenCard({
  title,
  titleComponent,
  titleStyle,
  style,
  children,
  ...props
}: Props) {
  return (
    <View {...props} style={[tw`rounded-xl border border-neutral-300 bg-white p-4`, style]}>
      {title || titleComponent ? (
        <View style={tw`flex-row items-start justify-between`}>
          {title ? (
            <Paragraph2
              role="heading"
              aria-level={2}
              style={[tw`mb-2 text-neutral-800`, titleStyle]}
            >
              {title}
            </Paragraph2>
          ) : null}
          {titleComponent}
        </View>
      ) : null}
      {children}
    </View>
  );
}
