import { Pressable, View } from "react-native";
import * as Clipboard from "expo-clipboard";
import Check from "lucide-react-native/icons/check";
import Copy from "lucide-react-native/icons/copy";

import { useUser } from "@/features/customer";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { getReferralLink } from "@tarvik/deep-links/getReferralLink";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useShare } from "@tarvik/rn-app/useShare";
import { Button } from "@tarvik/rn-components/Button";
import { Caption, Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";

/** The link that invites a friend, to copy or to share. */
export function Share({ code }: { code?: string }) {
  const { t } = useTranslation();
  const toast = useToast();
  const { firstName } = useUser().user;
  const link = getReferralLink({ code, firstName });

  const share = useShare({
    title: t("screen.referralScreen.titleToBeSharedV2"),
    message: t("screen.referralScreen.messageToBeSharedV4", { code }),
    link,
    eventName: InteractionEvents.ReferralLinkShared,
  });

  const copy = async () => {
    if (!code) return;
    try {
      await Clipboard.setStringAsync(link);
    } catch {
      toast.error(t("screen.referralScreen.copiedFailed"));
      return;
    }
    Analytics.track(InteractionEvents.ReferralLinkCopied);
    toast.show(t("screen.referralScreen.copied"), {
      type: "SUCCESS",
      icon: <Check {...tw`h-5 w-5 text-green-700`} />,
    });
  };

  return (
    <View>
      <Pressable
        accessibilityRole="button"
        onPress={copy}
        style={({ pressed }) =>
          tw`h-12 flex-row items-center rounded-lg border border-neutral-300 px-4 ${pressed ? "bg-neutral-100" : "bg-white"}`
        }
      >
        <Paragraph2 numberOfLines={1} style={tw`mr-3 flex-1 text-black`}>
          {link}
        </Paragraph2>
        <Copy {...tw`h-5 w-5 text-primary`} />
        <Label2 style={tw`ml-1 text-primary`}>{t("screen.referralScreen.copy")}</Label2>
      </Pressable>
      <Caption style={tw`my-4 text-center text-neutral-800`}>
        {t("screen.referralScreen.mentionsV3")}
      </Caption>
      <Button onPress={share}>{t("screen.referralScreen.inviteFriends")}</Button>
    </View>
  );
}
