import { Directory, File, Paths } from "expo-file-system";

import type { SendableFile } from "@tarvik/chat/types";

import { shrinkPhoto } from "./shrinkPhoto";

/**
 * Finds out the file's name. The address of the chosen file doesn't contain it, but a copy gets it.
 */
async function findName(file: File) {
  const folder = new Directory(Paths.cache, "chosen-file");
  const clear = () => folder.exists && folder.delete();
  try {
    clear();
    folder.create();
    await file.copy(folder);
    const name = folder.list()[0]?.name;
    clear();
    return name;
  } catch {
    // The store can use the file without its name, too.
    return undefined;
  }
}

/** Opens the system's own chooser, for pictures and files alike. */
export async function pickFile(): Promise<SendableFile | undefined> {
  const { result } = await File.pickFileAsync({});
  if (!result) return undefined;
  const file = {
    uri: result.uri,
    name: (await findName(result)) ?? result.name,
    type: result.type || "application/octet-stream",
    size: result.size,
  };
  return shrinkPhoto(file, result.size);
}
