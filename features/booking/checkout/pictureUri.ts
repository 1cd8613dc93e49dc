import { Config } from "@tarvik/config/config";

interface PictureRequest {
  uuid: string;
  width?: number;
  height?: number;
}

/** A picture of the image CDN; with both measures cut to that size. */
export function pictureUri({ uuid, width, height }: PictureRequest) {
  const base = `${Config.pictures.url}/${uuid}/-/format/jpeg/`;
  return width && height ? `${base}-/scale_crop/${width}x${height}/center/-/enhance/` : base;
}
