import { openExternalURL } from "@tarvik/rn-app/openLink";

/** Opens a new tab in browsers, so that the conversation stays open with its draft. */
export const openBeside = (url: string) => void openExternalURL(url, "_blank").catch(() => {});
