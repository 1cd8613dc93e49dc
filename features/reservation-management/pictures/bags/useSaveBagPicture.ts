import { useMutation } from "@tanstack/react-query";

import { useTarvikSdk } from "@/api/hooks";
import { isRefusal, type Reservation } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useIsHere } from "@tarvik/navigation/useIsHere";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { useToast } from "@tarvik/rn-components/useToast";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

import { ImagePickerError, type PictureFile } from "../pickImage";
import { shrinkImage } from "../shrinkImage";
import { uploadImage } from "../uploadImage";

export const SAVE_BAG_PICTURE_MUTATION_KEY = ["SaveBagPicture"];

/**
 * Shrinks, uploads and records one picture of a booking's bags. It goes on when its screen has been
 * left: the list is read again, and a failure told, in any case.
 */
export function useSaveBagPicture(reservation: Reservation) {
  const { t } = useTranslation();
  const toast = useToast();
  const sdk = useTarvikSdk();
  const isHere = useIsHere();
  const invalidateQueries = useInvalidateQueries();
  const { id: reservationId, store, reservationCode } = reservation;

  /** What a lost reply leaves open. */
  async function isRecorded(externalId: string) {
    const { reservation: latest } = await sdk.GetBagPictures({ id: reservationId });
    return latest?.bagPictures?.some((picture) => picture?.externalId === externalId);
  }

  return useMutation({
    mutationKey: SAVE_BAG_PICTURE_MUTATION_KEY,
    async mutationFn(image: PictureFile) {
      const { uuid: externalId } = await uploadImage({
        image: await shrinkImage(image.uri, { height: 1000, quality: 0.8, format: "webp" }),
        filename: `bag-picture-${reservationId}`,
        metadata: { source: "customer" },
        uploadcare: Config.uploadcare,
      });
      try {
        await sdk.SaveBagPicture({ input: { reservationId, externalId } });
      } catch (error) {
        if (isRefusal(error) || !(await isRecorded(externalId).catch(() => false))) throw error;
      }
    },
    onSuccess() {
      Analytics.track(InteractionEvents.BagPictureUploaded);
      return invalidateQueries("GetBagPictures");
    },
    onError(error) {
      if (getQueryErrorMessage(error) === ImagePickerError.CANCELED) return;
      Datadog.addError(error);
      if (!isHere()) {
        const storeName = store?.name ?? reservationCode ?? "";
        toast.error(t("cmp.bagPictures.notSavedElsewhere", { storeName }));
      } else toast.error(t("cmp.bagPictures.notSaved"));
    },
  });
}
