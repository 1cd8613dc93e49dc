import { File } from "expo-file-system";

import type { SendableFile } from "@tarvik/chat/types";

/** Opens the system's own chooser, for pictures and files alike. */
export async function pickFile(): Promise<SendableFile | undefined> {
  const { result } = await File.pickFileAsync({});
  if (!result) return undefined;
  return { uri: result.uri, name: result.name, type: result.type || "application/octet-stream" };
}
