import type { SendableFile } from "@tarvik/chat/types";

import { shrinkImage } from "../pictures/shrinkImage";
import { toFormFile } from "../pictures/toFormFile";

const LARGE_BYTES = 500_000;

/** A camera's picture, made as small as a screen needs it: whoever opens the chat loads it as sent. */
export async function shrinkPhoto(file: SendableFile, bytes: number): Promise<SendableFile> {
  if (file.type !== "image/jpeg" || bytes < LARGE_BYTES) return file;
  const uri = "uri" in file ? file.uri : URL.createObjectURL(file);
  try {
    const image = await shrinkImage(uri, { height: 1200, quality: 0.8, format: "jpeg" });
    return (await toFormFile(image, file.name)) as SendableFile;
  } catch {
    // As it is, it is of use, too.
    return file;
  } finally {
    if (!("uri" in file)) URL.revokeObjectURL(uri);
  }
}
