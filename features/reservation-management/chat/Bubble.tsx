import FileText from "lucide-react-native/icons/file-text";
import { useState } from "react";
import { Pressable, View } from "react-native";

import { TarvikTheme } from "@tarvik/chat/theme";
import type { ChatMessage } from "@tarvik/chat/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { FullScreenImageSlider } from "@tarvik/rn-components/FullScreenImageSlider";
import { Image, type ImageProps } from "@tarvik/rn-components/Image";
import { Text } from "@tarvik/rn-components/Text";
import { Caption, Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { splitAtLinks } from "./chatRules";
import { openBeside } from "./openBeside";

const { colors, typography } = TarvikTheme;

interface Props {
  message: ChatMessage;
  isOwn: boolean;
  onChoose: (message: ChatMessage) => void;
}

/** A message's content. A press opens a file, or a menu for a text. */
export function Bubble({ message, isOwn, onChoose }: Props) {
  const { t } = useTranslation();
  const [isPictureOpen, setIsPictureOpen] = useState(false);
  const { file, text, quoted, isEdited, state, sender } = message;
  const bubbleColors = isOwn ? colors.outgoing : colors.incoming;
  const isPicture = Boolean(file?.url && file.type.startsWith("image/"));

  function press() {
    if (!file?.url) onChoose(message);
    else if (isPicture) setIsPictureOpen(true);
    else openBeside(file.url);
  }
  const choose = () => onChoose(message);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={[!isOwn && sender?.name, text || file?.name].filter(Boolean).join(": ")}
        disabled={state === "sending" || !sender}
        onPress={press}
        onLongPress={choose}
        style={({ pressed }) => [
          tw`min-h-11 max-w-[85%] justify-center overflow-hidden rounded-2xl`,
          { backgroundColor: pressed ? bubbleColors.pressedBackground : bubbleColors.background },
          state !== "sent" && tw`opacity-70`,
        ]}
      >
        {quoted && (
          <View style={tw`mx-3 mt-2 border-l-2 border-neutral-400 pl-2`}>
            <Caption style={[typography.caption1, { color: bubbleColors.text }]}>
              {quoted.senderName}
            </Caption>
            <Caption numberOfLines={2} style={{ color: bubbleColors.text }}>
              {quoted.text}
            </Caption>
          </View>
        )}
        {isPicture ? (
          <Image
            source={{ uri: file?.url }}
            accessibilityLabel={file?.name}
            contentFit="cover"
            style={tw`h-40 w-56` as ImageProps["style"]}
          />
        ) : (
          <View style={tw`flex-row items-center px-3 py-2`}>
            {file && <FileText {...tw`h-5 w-5`} color={bubbleColors.text} style={tw`mr-2`} />}
            {/* Without `min-w-0`, a long word would make the text wider than the bubble. */}
            <Paragraph1
              style={[typography.body3, tw`min-w-0 shrink`, { color: bubbleColors.text }]}
            >
              {file ? file.name : withLinks(text)}
              {isEdited && (
                <Caption style={{ color: bubbleColors.editedMark }}>
                  {` (${t("screen.chatScreen.edited")})`}
                </Caption>
              )}
            </Paragraph1>
          </View>
        )}
      </Pressable>
      {isPicture && (
        <FullScreenImageSlider
          visible={isPictureOpen}
          images={[{ uri: file?.url }]}
          currentIndex={0}
          onClose={() => setIsPictureOpen(false)}
        />
      )}
    </>
  );
}

/**
 * Screen readers and keyboards can't reach links inside the bubble, which is a button. They find
 * them in its menu.
 */
function withLinks(text: string) {
  const pieces = splitAtLinks(text);
  if (pieces.length === 1) return text;
  return pieces.map((piece, index) =>
    index % 2 ? (
      <Text key={index} style={tw`underline`} onPress={() => openBeside(piece)}>
        {piece}
      </Text>
    ) : (
      piece
    ),
  );
}
