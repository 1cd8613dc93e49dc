import { Config } from "@tarvik/config/config";

interface PictureRequest {
  uuid: string;
  width: number;
  height: number;
  /** Shows the whole picture within the size, instead of cutting it to fill the size. */
  isWhole?: boolean;
}

/** Whether the pictures' server is known. If it isn't, the app draws the stores itself. */
export const hasPictures = () => Boolean(Config.pictures.url);

/**
 * The address of a picture, scaled to the size that is shown. Originals are large: abroad, loading
 * one may cost more than the stay.
 */
export function pictureUri({ uuid, width, height, isWhole }: PictureRequest) {
  const size = `${width}x${height}`;
  const fit = isWhole ? `preview/${size}` : `scale_crop/${size}/center/-/enhance`;
  return `${Config.pictures.url}/${uuid}/-/format/jpeg/-/${fit}/`;
}
