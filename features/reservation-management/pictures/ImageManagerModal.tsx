import Trash from "lucide-react-native/icons/trash-2";
import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Image, type ImageProps } from "@tarvik/rn-components/Image";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { SettledView } from "@tarvik/rn-components/SettledView";
import { tw } from "@tarvik/theme/tw";

import type { PictureAsset } from "./Thumbnails";

interface Props {
  title: string;
  image?: PictureAsset & { style?: ImageProps["style"] };
  additionalContent?: ReactNode;
  canEdit?: boolean;
  onDelete?: () => void;
  deleting?: boolean;
  visible: boolean;
  onDismiss: () => void;
  /** Replaces the usual buttons. */
  actions?: ReactNode;
  style?: StyleProp<ViewStyle>;
  modalName?: string;
}

/** Shows one picture large, and can delete it. */
export function ImageManagerModal({
  title,
  image,
  additionalContent,
  canEdit = false,
  onDelete,
  deleting = false,
  visible,
  onDismiss,
  actions,
  style,
  modalName = "ImageManagerModal",
}: Props) {
  const { t } = useTranslation("file-manager");
  return (
    <ResponsiveSlideIn
      name={modalName}
      title={title}
      visible={visible}
      onDismiss={onDismiss}
      contentStyle={style}
      content={
        image && (
          <>
            <Image
              accessibilityLabel={title}
              source={{ uri: image.uri }}
              contentFit="cover"
              style={[
                tw`bg-neutral-100`,
                { height: 380, width: "100%", borderRadius: 12 },
                image.style,
              ]}
            />
            {additionalContent}
          </>
        )
      }
      actions={
        actions ?? (
          <SettledView style={tw`w-full gap-2`}>
            <Button disabled={deleting} onPress={onDismiss}>
              {t("cmp.imageManagerModal.looksGood")}
            </Button>
            {canEdit && (
              <Button
                variant="ghost"
                color="red"
                Icon={Trash}
                iconPosition="before"
                loading={deleting}
                onPress={onDelete}
              >
                {t("cmp.imageManagerModal.deletePicture")}
              </Button>
            )}
          </SettledView>
        )
      }
    />
  );
}
