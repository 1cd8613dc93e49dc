import { setStringAsync } from "expo-clipboard";
import Copy from "lucide-react-native/icons/copy";
import ExternalLink from "lucide-react-native/icons/external-link";
import Pencil from "lucide-react-native/icons/pencil";
import Reply from "lucide-react-native/icons/reply";
import Trash from "lucide-react-native/icons/trash-2";

import { useSendbird } from "@tarvik/chat/SendbirdProvider";
import type { ChatMessage, OpenConversation } from "@tarvik/chat/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { ActionList } from "@tarvik/rn-components/ActionList";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { useToast } from "@tarvik/rn-components/useToast";
import { notFalsy } from "@tarvik/utils/notFalsy";

import { splitAtLinks } from "./chatRules";
import { openBeside } from "./openBeside";
import type { Reference } from "./reference";

interface Props {
  visible: boolean;
  message: ChatMessage | undefined;
  opened: OpenConversation;
  onRefer: (reference: Reference) => void;
  onDismiss: () => void;
}

export function MessageActions({ visible, message, opened, onRefer, onDismiss }: Props) {
  const { t } = useTranslation();
  const { t: tApp } = useTranslation("rn-app");
  const toast = useToast();
  const { userId } = useSendbird();
  if (!message) return null;

  const isOwn = message.sender?.id === userId;
  const hasArrived = message.state === "sent";
  const remove = () =>
    opened.remove(message.key).catch(() => toast.error(tApp(SOMETHING_WENT_WRONG)));

  const links = splitAtLinks(message.text).filter((_, index) => index % 2);
  const actions = [
    ...links.map((link) => ({
      label: link,
      icon: <ExternalLink />,
      onPress: () => openBeside(link),
    })),
    hasArrived && {
      label: t("screen.chatScreen.reply"),
      icon: <Reply />,
      onPress: () => onRefer({ kind: "reply", message }),
    },
    message.text && {
      label: t("screen.chatScreen.copy"),
      icon: <Copy />,
      onPress: () => void setStringAsync(message.text),
    },
    isOwn &&
      hasArrived &&
      message.text && {
        label: t("screen.chatScreen.edit"),
        icon: <Pencil />,
        onPress: () => onRefer({ kind: "edit", message }),
      },
    isOwn && { label: t("screen.chatScreen.delete"), icon: <Trash />, onPress: remove },
  ].filter(notFalsy);

  const closing = actions.map((action) => ({
    ...action,
    onPress() {
      onDismiss();
      void action.onPress();
    },
  }));
  return (
    <ResponsiveSlideIn
      visible={visible}
      name="ChatMessageActions"
      title={t("screen.chatScreen.message")}
      content={<ActionList actions={closing} />}
      onDismiss={onDismiss}
    />
  );
}
