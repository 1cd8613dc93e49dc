import type { SendableFile } from "@tarvik/chat/types";

import { shrinkImage } from "../pictures/shrinkImage";
import { toFormFile } from "../pictures/toFormFile";

const LARGE_BYTES = 500_000;

/** Makes a large photo smaller before it is sent, as everyone who opens the chat has to load it. */
export async function shrinkPhoto(file: SendableFile, bytes: number): Promise<SendableFile> {
  if (file.type !== "image/jpeg" || bytes < LARGE_BYTES) return file;
  const uri = "uri" in file ? file.uri : URL.createObjectURL(file);
  try {
    const image = await shrinkImage(uri, { height: 1200, quality: 0.8, format: "jpeg" });
    return (await toFormFile(image, file.name)) as SendableFile;
  } catch {
    // If the photo can't be made smaller, send it as it is.
    return file;
  } finally {
    if (!("uri" in file)) URL.revokeObjectURL(uri);
  }
}
