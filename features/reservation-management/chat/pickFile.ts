import type { SendableFile } from "@tarvik/chat/types";

/** Opens the browser's file chooser; settles with nothing when it was left without a choice. */
export function pickFile() {
  return new Promise<SendableFile | undefined>((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.onchange = () => resolve(input.files?.[0]);
    input.oncancel = () => resolve(undefined);
    input.click();
  });
}
