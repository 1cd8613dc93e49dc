import { useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { FullScreenImageSlider } from "@tarvik/rn-components/FullScreenImageSlider";

import { type PictureAsset, ThumbnailList } from "../Thumbnails";

interface Props {
  bagPictures: PictureAsset[];
  thumbnails: PictureAsset[];
  style?: StyleProp<ViewStyle>;
}

/** Shows pictures without a way to change them. */
export function BagPicturesViewer({ bagPictures, thumbnails, style }: Props) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const [index, setIndex] = useState(0);
  if (!bagPictures.length) return null;

  function open(id: string) {
    setIndex(
      Math.max(
        0,
        bagPictures.findIndex((picture) => picture.id === id),
      ),
    );
    setIsOpen(true);
  }
  return (
    <>
      <ThumbnailList
        thumbnails={thumbnails}
        label={t("cmp.bookingConfirmation.bagPictureLabel")}
        onPressThumbnail={open}
        style={style}
      />
      <FullScreenImageSlider
        images={bagPictures.map(({ uri }) => ({ uri }))}
        visible={isOpen}
        currentIndex={index}
        onItemChange={setIndex}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}
