import { ImageManipulator, SaveFormat } from "expo-image-manipulator";

interface Wish {
  height: number;
  /** From 0 to 1. */
  quality: number;
  format: "jpeg" | "webp";
}

/** Encodes a picture anew, its width in proportion; `type` is what came out. */
export async function shrinkImage(uri: string, { height, quality, format }: Wish) {
  const image = await ImageManipulator.manipulate(uri).resize({ height }).renderAsync();
  async function save(as: SaveFormat) {
    const saved = await image.saveAsync({ format: as, compress: quality });
    return { uri: saved.uri, type: `image/${as}` };
  }
  if (format === "jpeg") return save(SaveFormat.JPEG);
  // Some browsers can't write it.
  return save(SaveFormat.WEBP).catch(() => save(SaveFormat.JPEG));
}
