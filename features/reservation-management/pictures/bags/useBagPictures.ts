import { useMutationState } from "@tanstack/react-query";

import type { GetBagPicturesQuery } from "@/api/generated/types";
import { useGetBagPicturesQuery } from "@/api/hooks";
import { hasPictures, type Reservation } from "@/features/booking";
import { useReservationManagement } from "@/features/reservation";
import { Config } from "@tarvik/config/config";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { notEmpty } from "@tarvik/utils/notEmpty";

import { canUpload } from "../uploadImage";
import { DELETE_BAG_PICTURE_MUTATION_KEY, type DeleteRequest } from "./useDeleteBagPicture";

type Reply = NonNullable<GetBagPicturesQuery["reservation"]>;
export type BagPicture = NonNullable<NonNullable<Reply["bagPictures"]>[number]>;

const selectPictures = ({ reservation }: GetBagPicturesQuery) =>
  reservation?.bagPictures?.filter(notEmpty) ?? [];

/**
 * The picture's address at the image CDN. With a `size`, the picture is cut to a square around its
 * middle.
 */
export function bagPictureUri({ externalId }: BagPicture, size?: number) {
  const whole = `${Config.pictures.url}/${externalId}/`;
  return size ? `${whole}-/scale_crop/${size}x${size}/center/-/enhance/` : whole;
}

/** The pictures of a booking's bags, and what the person looking may do with them. */
export function useBagPictures(reservation: Reservation) {
  const { isReservationOwner } = useReservationManagement();
  const { id } = reservation;
  const { data = [], refetch } = useGetBagPicturesQuery({ id }, { select: selectPictures });
  useScreenFocusEffect(() => void refetch({ cancelRefetch: false }), [refetch]);

  // Hide a picture while it is being deleted. If it can't be deleted, it comes back by itself.
  const leaving = useMutationState({
    filters: { mutationKey: DELETE_BAG_PICTURE_MUTATION_KEY, status: "pending" },
    select: ({ state }) => (state.variables as DeleteRequest).input.fileId,
  });
  const files = data.filter((file) => !leaving.includes(file.id ?? ""));
  const toAssets = (size?: number) =>
    files.map((file) => ({ id: file.id ?? "", uri: bagPictureUri(file, size) }));

  return {
    canRead: !reservation.checkedOutAt,
    // People must also see what they have photographed.
    canEdit: isReservationOwner === true && canUpload() && hasPictures(),
    numberOfAllowedPictures: (reservation.bags ?? 0) * 2,
    bagPictureFiles: files,
    bagPictureAssets: toAssets(),
    bagPictureThumbnailAssets: toAssets(128),
  };
}
