import { ImageManipulator, SaveFormat } from "expo-image-manipulator";

interface Target {
  height: number;
  /** From 0 to 1. */
  quality: number;
  format: "jpeg" | "webp";
}

/**
 * Scales a picture to this height and encodes it again. The returned `type` is the format that was
 * really used.
 */
export async function shrinkImage(uri: string, { height, quality, format }: Target) {
  const image = await ImageManipulator.manipulate(uri).resize({ height }).renderAsync();
  async function save(as: SaveFormat) {
    const saved = await image.saveAsync({ format: as, compress: quality });
    return { uri: saved.uri, type: `image/${as}` };
  }
  if (format === "jpeg") return save(SaveFormat.JPEG);
  // Some browsers can't write WebP.
  return save(SaveFormat.WEBP).catch(() => save(SaveFormat.JPEG));
}
