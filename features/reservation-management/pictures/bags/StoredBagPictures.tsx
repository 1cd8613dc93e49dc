import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { BagPicturesViewer } from "./BagPicturesViewer";
import { useBagPictures } from "./useBagPictures";

/** Shows the pictures of the bags after the stay, when they can't be changed any more. */
export function StoredBagPictures({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { bagPictureAssets, bagPictureThumbnailAssets } = useBagPictures(reservation);
  if (!bagPictureAssets.length) return null;
  return (
    <View style={tw`gap-2`}>
      <Paragraph1 style={tw`text-neutral-800`}>
        {t("cmp.bookingConfirmation.bagPictureLabel")}
      </Paragraph1>
      <BagPicturesViewer bagPictures={bagPictureAssets} thumbnails={bagPictureThumbnailAssets} />
    </View>
  );
}
