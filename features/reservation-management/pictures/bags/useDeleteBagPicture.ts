import { useQueryClient } from "@tanstack/react-query";

import type { GetBagPicturesQuery } from "@/api/generated/types";
import { useDeleteBagPictureMutation, useGetBagPicturesQuery } from "@/api/hooks";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useToast } from "@tarvik/rn-components/useToast";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

export const DELETE_BAG_PICTURE_MUTATION_KEY = ["DeleteBagPicture"];

export interface DeleteRequest {
  input: { fileId: string; reservationId: string };
}

const without = (fileId: string) => (reply: GetBagPicturesQuery | undefined) => {
  const bagPictures = reply?.reservation?.bagPictures?.filter((each) => each?.id !== fileId);
  return bagPictures && { reservation: { bagPictures } };
};

export function useDeleteBagPicture() {
  const toast = useToast();
  const client = useQueryClient();
  const { mutate } = useDeleteBagPictureMutation({
    mutationKey: DELETE_BAG_PICTURE_MUTATION_KEY,
    onSuccess(_, variables) {
      const { fileId, reservationId } = (variables as DeleteRequest).input;
      Analytics.track(InteractionEvents.BagPictureDeleted);
      const queryKey = useGetBagPicturesQuery.getKey({ id: reservationId });
      client.setQueryData<GetBagPicturesQuery>(queryKey, without(fileId));
      return client.invalidateQueries({ queryKey });
    },
    onError(error) {
      const message = getQueryErrorMessage(error);
      if (message !== "canceled") toast.error(message);
    },
  });
  return (request: DeleteRequest) => mutate(request);
}
