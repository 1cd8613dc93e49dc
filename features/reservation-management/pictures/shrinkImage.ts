import { ImageManipulator, SaveFormat } from "expo-image-manipulator";

/** Encodes a picture anew as a JPEG of that height, its width in proportion. */
export async function shrinkImage(uri: string, height: number, compress: number) {
  const image = await ImageManipulator.manipulate(uri).resize({ height }).renderAsync();
  const { uri: smaller } = await image.saveAsync({ format: SaveFormat.JPEG, compress });
  return { uri: smaller, type: "image/jpeg" };
}
