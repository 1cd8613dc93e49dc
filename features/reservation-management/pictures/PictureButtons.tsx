import Check from "lucide-react-native/icons/check";
import type { StyleProp, ViewStyle } from "react-native";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";

import { pictureButton } from "./pictureButton";
import { usePicture } from "./PictureProvider";

interface TakingProps {
  onPressDone: () => void;
  takeLabel?: string;
  loadingLabel?: string;
  previewLabel?: string;
  doneLabel?: string;
}

export function PictureTakingButton({ onPressDone, ...labels }: TakingProps) {
  const { t } = useTranslation("file-manager");
  const state = usePicture();
  const { picture, hasPreview, takePicture, savePicture } = state;
  const next = pictureButton({ ...state, hasPicture: hasPreview });
  const texts = {
    take: labels.takeLabel ?? t("screen.takePictureScreen.takePicture"),
    wait: labels.loadingLabel ?? t("screen.takePictureScreen.loading"),
    save: labels.previewLabel ?? t("screen.takePictureScreen.looksGood"),
    done: labels.doneLabel ?? t("screen.takePictureScreen.done"),
  };
  const press = {
    take: takePicture,
    wait: undefined,
    save: () => picture && savePicture(picture),
    done: onPressDone,
  };
  return (
    <Button
      disabled={next === "wait"}
      Icon={next === "done" ? Check : undefined}
      onPress={press[next]}
    >
      {texts[next]}
    </Button>
  );
}

interface RetakingProps {
  style?: StyleProp<ViewStyle>;
  onReset?: () => void;
}

export function PictureRetakingButton({ style, onReset }: RetakingProps) {
  const { t } = useTranslation("file-manager");
  const { hasSaved, retakePicture } = usePicture();
  const takeAnother = () => {
    retakePicture();
    onReset?.();
  };
  return (
    <View style={style}>
      {hasSaved ? (
        <Button variant="secondary" onPress={takeAnother}>
          {t("screen.takePictureScreen.takeMorePictures")}
        </Button>
      ) : (
        <Button variant="ghost" onPress={retakePicture}>
          {t("screen.takePictureScreen.reTakePicture")}
        </Button>
      )}
    </View>
  );
}
