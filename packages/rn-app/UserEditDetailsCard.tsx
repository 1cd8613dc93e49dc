import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Label1, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { getFullName } from "@tarvik/utils/getFullName";

interface Props {
  user?: {
    firstName?: string | null;
    lastName?: string | null;
    email?: string | null;
    phone?: string | null;
  };
  /** Without this, the card can't be pressed. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

const card = tw`flex-row items-center gap-4 rounded-xl bg-white p-5 shadow-md`;

/** Shows a customer's name, address and phone number. A press opens the page to edit them. */
export function UserEditDetailsCard({ user, onPress, style }: Props) {
  const { t } = useTranslation("rn-app");
  const lines = (
    <View style={tw`flex-1 gap-1`}>
      <Label1 style={tw`font-bold text-black`}>
        {getFullName(user) || t("cmp.userEditDetailsCard.noUsername")}
      </Label1>
      <Paragraph2 style={tw`text-neutral-800`}>
        {user?.email || t("cmp.userEditDetailsCard.noEmail")}
      </Paragraph2>
      <Paragraph2 style={tw`text-neutral-800`}>
        {user?.phone || t("cmp.userEditDetailsCard.noPhone")}
      </Paragraph2>
    </View>
  );
  if (!onPress) return <View style={[card, style]}>{lines}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [card, pressed && tw`bg-neutral-50`, style]}
    >
      {lines}
      <Label1 style={tw`text-primary`}>{t("cmp.userEditDetailsCard.cta")}</Label1>
    </Pressable>
  );
}

export function UserEditDetailsCardSkeleton({ style }: Pick<Props, "style">) {
  return (
    <View style={[card, style]}>
      <View style={tw`gap-1`}>
        <Skeleton style={tw`h-6 w-[120px]`} />
        <Skeleton style={tw`h-4 w-[160px]`} />
        <Skeleton style={tw`h-4 w-[130px]`} />
      </View>
    </View>
  );
}
