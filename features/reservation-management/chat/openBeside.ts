import { openExternalURL } from "@tarvik/rn-app/openLink";

/** In a browser next to the conversation, whose draft stays. */
export const openBeside = (url: string) => void openExternalURL(url, "_blank").catch(() => {});
