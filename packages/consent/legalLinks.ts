import { Config } from "@tarvik/config/config";

/** The pages' addresses in the environment in force. */
export const LegalLinks = {
  get TERMS() {
    return `${Config.apps.customer}/legal/terms`;
  },
  get PRIVACY() {
    return `${Config.apps.customer}/legal/privacy`;
  },
};
