import type { ReactNode } from "react";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Tag, type TagProps } from "@tarvik/rn-components/Tag";
import { Label1, Title5 } from "@tarvik/rn-components/typography";
import { StoreTypeTag } from "@tarvik/stores/StoreTypeTag";
import { tw } from "@tarvik/theme/tw";

export interface ReservationCardProps {
  store: { type?: string | null; name?: string | null };
  /** The booking's status. */
  tag: TagProps;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** Details of the booking, which stand side by side. */
  children?: ReactNode;
}

/** One booking of a list. */
export function ReservationCard({ store, tag, onPress, style, children }: ReservationCardProps) {
  const { t } = useTranslation("rn-app");
  return (
    <View style={style}>
      <Pressable
        accessibilityRole="button"
        onPress={onPress}
        style={({ pressed }) => [
          tw`min-h-[120px] w-full rounded-xl border border-neutral-200 p-4`,
          tw`${pressed ? "bg-neutral-50" : "bg-white"}`,
        ]}
      >
        {/* With large type, the tag moves to a line of its own. Otherwise, it would leave no room
            for the name. */}
        <View style={tw`flex-row flex-wrap items-start gap-x-3 gap-y-1`}>
          <View style={tw`min-w-36 flex-1`}>
            {store.type ? <StoreTypeTag type={store.type} withIcon={false} withText /> : null}
            <Title5 level={2} numberOfLines={4} style={tw`text-left text-black`}>
              {store.name}
            </Title5>
          </View>
          <Tag {...tag} />
        </View>
        {children ? (
          <>
            <Separator style={tw`my-4`} />
            <View style={tw`flex-row flex-wrap gap-x-2 gap-y-3`}>{children}</View>
          </>
        ) : null}
        <Separator style={tw`my-4`} />
        {/* This is no button, because the whole card is one. Screen readers have trouble with a
            button inside a button. */}
        <Label1 style={tw`text-primary`}>{t("cmp.reservationCard.viewDetails")}</Label1>
      </Pressable>
    </View>
  );
}
