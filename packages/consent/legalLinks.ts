import { Config } from "@tarvik/config/config";

/** The addresses of the legal pages, in the current environment. */
export const LegalLinks = {
  get TERMS() {
    return `${Config.apps.customer}/legal/terms`;
  },
  get PRIVACY() {
    return `${Config.apps.customer}/legal/privacy`;
  },
};
