import type { Sandbox } from "../sandbox/testing";
import { findOpenStores } from "./checkoutPage";

interface Offer {
  /** The text that offers it. */
  text: string;
  /** The values of the settings without which the app must not offer it. */
  missing: string[];
  findPage: (sandbox: Sandbox) => Promise<string>;
  /** What the page shows in any case. */
  always: string;
}

const account = { findPage: async () => "/s/settings", always: "Refer a friend" };
const bookingToWriteTo = {
  findPage: async (sandbox: Sandbox) => (await sandbox.addSample("to-write-to")).path,
  always: "Cancel booking",
};
const booking = {
  findPage: async (sandbox: Sandbox) => (await sandbox.addSample("drop-off")).path,
  always: "Getting there",
};
const checkout = {
  findPage: async (sandbox: Sandbox) => `/s/location/${(await findOpenStores(sandbox))[0]}/book`,
  always: "Your booking includes",
};

/** What a release offers only with its own key, in browsers and on phones. */
export const offers: Offer[] = [
  { text: "Support", missing: ["messenger", "help@tarvik.example"], ...account },
  { text: "Terms of Service", missing: ["terms,privacy,faq,packages"], ...account },
  { text: "Receive packages", missing: ["terms,privacy,faq,packages"], ...account },
  { text: "Message store", missing: ["chat-app"], ...bookingToWriteTo },
  { text: "Add bag pictures", missing: ["pictures-key"], ...booking },
  { text: "Add bag pictures", missing: ["https://api.tarvik.example/pictures"], ...booking },
  { text: "Credit card", missing: ["pk_live_key"], ...checkout },
  { text: "Google Pay", missing: ["pk_live_key"], ...checkout },
  { text: "PayPal", missing: ["sandbox_key_merchant"], ...checkout },
];
