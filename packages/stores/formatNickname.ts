import { DEFAULT_LOCALE } from "@tarvik/i18n/locales";

interface NicknameRequest {
  nickname: string;
  /** A locale such as "en-US". */
  language: string;
}

/** Match only whole words: "Linear" contains "near", too. */
const productWords = /(^|[^\p{L}\p{N}])(?:storage spot|pickup point)(?![\p{L}\p{N}])/giu;
const near = /(^|[^\p{L}\p{N}])near(?![\p{L}\p{N}])/giu;

/** Removes the English words for the kind of place. Each language adds its own. */
export function formatNickname({ nickname, language }: NicknameRequest) {
  let name = nickname.replace(productWords, "$1 ");
  if (language !== DEFAULT_LOCALE) name = name.replace(near, "$1 ");
  return name.replace(/\s+/g, " ").trim();
}
