import { useMutation } from "@tanstack/react-query";
import { randomUUID } from "expo-crypto";

import { useTarvikSdk } from "@/api/hooks";
import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";

import type { PictureFile } from "../pictures/pickImage";
import { shrinkImage } from "../pictures/shrinkImage";
import { uploadImage } from "../pictures/uploadImage";

interface ProofRequest {
  reservationId: string;
  image: PictureFile;
  reason: "store_closed";
}

/** Uploads a picture to the file CDN, then adds it to the reservation. */
export function useSaveProofPicture() {
  const sdk = useTarvikSdk();
  return useMutation({
    async mutationFn({ reservationId, image, reason }: ProofRequest) {
      const { uuid: externalId } = await uploadImage({
        image: await shrinkImage(image.uri, { height: 1200, quality: 0.9, format: "jpeg" }),
        filename: `proof-picture-${reservationId}-${randomUUID()}`,
        metadata: { source: "customer" },
        uploadcare: Config.uploadcare,
      });
      await sdk.SaveProofPicture({ input: { reservationId, externalId, reason } });
    },
    onError: (error) => void Datadog.addError(error),
  });
}
