import { useIsMutating } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Button } from "@tarvik/rn-components/Button";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { ImageManagerModal } from "../ImageManagerModal";
import { pickImage } from "../pickImage";
import { type PictureAsset, ThumbnailList } from "../Thumbnails";
import { BagPictureCameraScreen } from "./lazyBagPictureCamera";
import { bagPictureUri, useBagPictures } from "./useBagPictures";
import { useDeleteBagPicture } from "./useDeleteBagPicture";
import {
  SAVE_BAG_PICTURE_MUTATION_KEY,
  useLostPictureNote,
  useSaveBagPicture,
} from "./useSaveBagPicture";

interface Props {
  reservation: Reservation;
}

/**
 * Shows the pictures by which the store recognises the bags. Their owner can add and delete some
 * during the stay.
 */
export function BagPictures({ reservation }: Props) {
  const { t } = useTranslation();
  const pictures = useBagPictures(reservation);
  const { canRead, canEdit, bagPictureFiles } = pictures;
  const isCompact = useIsCompact();
  const mayOpenCamera = canRead && canEdit && isCompact;
  useEffect(() => {
    if (mayOpenCamera) BagPictureCameraScreen.preload();
  }, [mayOpenCamera]);
  if (!canRead || !(canEdit || bagPictureFiles.length)) return null;
  return (
    <View style={tw`gap-4`}>
      <Separator />
      <View>
        <Paragraph2 style={tw`text-neutral-800`}>
          {t("cmp.bookingConfirmation.bagPictureLabel")}
        </Paragraph2>
        {canEdit && <Paragraph2>{t("cmp.bookingConfirmation.bagPictureSubtitleV5")}</Paragraph2>}
      </View>
      <BagPicturesManager {...{ reservation, pictures }} />
    </View>
  );
}

interface ManagerProps extends Props {
  pictures: ReturnType<typeof useBagPictures>;
}

function BagPicturesManager({ reservation, pictures }: ManagerProps) {
  const { t } = useTranslation();
  const { canEdit, bagPictureFiles: files, numberOfAllowedPictures } = pictures;
  const { id: reservationId } = reservation;
  const [shown, setShown] = useState<PictureAsset>();
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const close = () => setIsSheetOpen(false);
  const isBusy = useIsMutating({ mutationKey: SAVE_BAG_PICTURE_MUTATION_KEY }) > 0;
  const deletePicture = useDeleteBagPicture();
  const add = useAdd(reservation);
  useLostPictureNote(reservationId);

  function open(id: string) {
    const file = files.find((each) => each.id === id);
    if (!file) return;
    setShown({ id, uri: bagPictureUri(file, 800) });
    setIsSheetOpen(true);
  }
  function deleteShown() {
    if (shown) deletePicture({ input: { fileId: shown.id, reservationId } });
    close();
  }

  return (
    <>
      {files.length > 0 ? (
        <ThumbnailList
          thumbnails={pictures.bagPictureThumbnailAssets}
          label={t("cmp.bookingConfirmation.bagPictureLabel")}
          upload={canEdit && files.length < numberOfAllowedPictures}
          uploadLabel={t("cmp.bookingConfirmation.bagPictureCta")}
          disabled={isBusy}
          loading={isBusy}
          onPressUpload={add}
          onPressThumbnail={open}
        />
      ) : (
        canEdit && (
          <Button variant="ghost" disabled={isBusy} onPress={add}>
            {t("cmp.bookingConfirmation.bagPictureCta")}
          </Button>
        )
      )}
      <ImageManagerModal
        title={t("cmp.bookingConfirmation.managerModalTitle")}
        image={shown}
        canEdit={canEdit}
        visible={isSheetOpen}
        onDismiss={close}
        onDelete={deleteShown}
      />
    </>
  );
}

/** Adds a picture: from the camera on a phone, from a file in a wide window. */
function useAdd(reservation: Reservation) {
  const navigation = useMainNavigation();
  const isCompact = useIsCompact();
  const { mutate: save } = useSaveBagPicture(reservation);
  return () => {
    if (isCompact) {
      navigation.navigate(AppRoute.BagPictureCamera, { reservationId: reservation.id });
      return;
    }
    // If the customer closes the chooser without a picture, no message is needed.
    pickImage().then(save, () => {});
  };
}
