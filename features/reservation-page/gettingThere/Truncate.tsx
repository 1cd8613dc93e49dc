import { useState } from "react";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label1, Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { trimText } from "@tarvik/utils/trimText";

interface Props {
  text: string;
  maxNumberOfCharacters?: number;
}

/** Shows the beginning of a long text, and the rest after a press. */
export function Truncate({ text, maxNumberOfCharacters = 200 }: Props) {
  const { t } = useTranslation();
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <View style={tw`items-start`}>
      <Paragraph1 selectable>
        {isExpanded ? text : trimText(text, maxNumberOfCharacters)}
      </Paragraph1>
      {text.length > maxNumberOfCharacters && (
        <SmallPressable
          accessibilityRole="button"
          aria-expanded={isExpanded}
          room={8}
          onPress={() => setIsExpanded(!isExpanded)}
          style={tw`mt-2`}
        >
          <Label1 style={tw`text-primary`}>
            {isExpanded ? t("cmp.truncate.showLess") : t("cmp.truncate.showMore")}
          </Label1>
        </SmallPressable>
      )}
    </View>
  );
}
