/** The back end translates the names of stores into one language only. */
export const hasOwnNicknames = (language?: string) => language === "ja";
