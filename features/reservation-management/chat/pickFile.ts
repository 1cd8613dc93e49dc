import type { SendableFile } from "@tarvik/chat/types";

import { shrinkPhoto } from "./shrinkPhoto";

/** Opens the browser's file chooser. Resolves to undefined if it is closed without a choice. */
export function pickFile() {
  return new Promise<SendableFile | undefined>((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.onchange = () => {
      const file = input.files?.[0];
      resolve(file && shrinkPhoto(file, file.size));
    };
    input.oncancel = () => resolve(undefined);
    input.click();
  });
}
