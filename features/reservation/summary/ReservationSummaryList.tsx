import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from "react";
import { View } from "react-native";

import { withIconLook } from "@tarvik/rn-components/iconElement";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface ItemProps {
  hasSeparator?: boolean;
  icon?: ReactNode;
  title?: string | null;
  /** Stands below the row, across its whole width. */
  extra?: ReactNode;
  children?: ReactNode;
}

export function ReservationSummaryListItem({
  hasSeparator = true,
  icon,
  title,
  extra,
  children,
}: ItemProps) {
  const FirstLine = title ? Paragraph1 : Paragraph2;
  return (
    <View style={tw`mx-4`}>
      <View style={tw`flex-row py-4`}>
        {icon ? (
          <View aria-hidden style={tw`mr-2 flex-row items-center self-start`}>
            {/* An empty text makes this as high as the first line, also with large letters. The icon
                then stands at that line's middle. */}
            <FirstLine>{"\u200b"}</FirstLine>
            {withIconLook(icon, tw`h-4 w-4 text-black`)}
          </View>
        ) : null}
        <View style={tw`flex-1`}>
          {title ? <Title6 level={2}>{title}</Title6> : null}
          {children}
        </View>
      </View>
      {extra}
      {hasSeparator && <Separator />}
    </View>
  );
}

type Row = ReactElement<{ hasSeparator?: boolean }>;

/**
 * A box of rows with lines between them. Leave out rows that would show nothing, or there would be
 * a line too many.
 */
export function ReservationSummaryList({ children }: { children: ReactNode }) {
  const rows = Children.toArray(children).filter((child): child is Row => isValidElement(child));
  return (
    <View style={tw`w-full rounded-xl border border-neutral-200 bg-neutral-50`}>
      {rows.map((row, index) =>
        cloneElement(row, {
          hasSeparator: row.props.hasSeparator ?? index < rows.length - 1,
        }),
      )}
    </View>
  );
}
