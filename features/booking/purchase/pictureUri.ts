import { Config } from "@tarvik/config/config";

interface PictureRequest {
  uuid: string;
  width: number;
  height: number;
  /** Nothing is cut off: the picture fits into the size. */
  isWhole?: boolean;
}

/** A picture of the image CDN, never in its original size: abroad that may cost more than the stay. */
export function pictureUri({ uuid, width, height, isWhole }: PictureRequest) {
  const size = `${width}x${height}`;
  const fit = isWhole ? `preview/${size}` : `scale_crop/${size}/center/-/enhance`;
  return `${Config.pictures.url}/${uuid}/-/format/jpeg/-/${fit}/`;
}
