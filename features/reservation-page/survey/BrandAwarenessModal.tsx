import { useState } from "react";
import { View } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { ChipGroup } from "@tarvik/rn-components/ChipGroup";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { GrowView } from "@tarvik/rn-components/GrowView";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Title3 } from "@tarvik/rn-components/typography";
import { getWindowDimensions } from "@tarvik/theme/getWindowDimensions";
import { tw } from "@tarvik/theme/tw";
import { shuffle } from "@tarvik/utils/shuffle";
import { useOnMountEffect } from "@tarvik/utils/useOnMountEffect";

import { CatInABox } from "./CatInABox";

const sources = {
  "online-search": "cmp.brandAwarenessModal.reason.onlineSearch",
  "word-of-mouth": "cmp.brandAwarenessModal.reason.wordOfMouth",
  "social-media": "cmp.brandAwarenessModal.reason.socialMedia",
  sign: "cmp.brandAwarenessModal.reason.sign",
  airline: "cmp.brandAwarenessModal.reason.airline",
  maps: "cmp.brandAwarenessModal.reason.maps",
  other: "cmp.brandAwarenessModal.reason.other",
} satisfies Record<string, TextKey>;

type Source = keyof typeof sources;

/** The order is random for each person, or the first answer would be picked too often. */
function drawOrder() {
  const { other, ...others } = sources;
  return [...shuffle(Object.keys(others) as Source[]), "other" as const];
}

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function BrandAwarenessModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  const [order] = useState(drawOrder);
  const [source, setSource] = useState<Source>();
  const [notes, setNotes] = useState("");
  const isAnswered = source && (source !== "other" || notes.trim() !== "");

  useOnMountEffect(() => Analytics.track(InteractionEvents.BrandAwarenessBannerDisplayed));

  const send = () => {
    Analytics.track(InteractionEvents.BrandAwarenessBannerDone, { source, notes });
    onDismiss();
  };
  return (
    <ResponsiveSlideIn
      name="BrandAwarenessModal"
      visible={visible}
      onDismiss={onDismiss}
      headerStyle={tw`shadow-none`}
      contentStyle={tw`pt-0`}
      content={
        <View>
          {getWindowDimensions().height >= 700 && (
            <CatInABox width={200} height={200} style={tw`self-center`} />
          )}
          <Title3 style={tw`my-5 text-center`}>{t("cmp.brandAwarenessModal.title")}</Title3>
          <ChipGroup
            items={order.map((value) => ({ value, label: t(sources[value]) }))}
            values={source && [source]}
            onSelect={([selected]) => setSource(selected)}
            style={tw`justify-center`}
          />
          <GrowView>
            {source === "other" && (
              <FormInput
                autoFocus
                label={t("cmp.brandAwarenessModal.inputLabel")}
                defaultValue={notes}
                onChangeText={setNotes}
                returnKeyType="done"
                viewStyle={tw`pt-5`}
              />
            )}
          </GrowView>
        </View>
      }
      actions={
        <Button disabled={!isAnswered} onPress={send} testID="brand-awareness-modal-cta">
          {t("cmp.brandAwarenessModal.cta")}
        </Button>
      }
    />
  );
}
