import type { EventProperties } from "./types";

const IS_ADDRESS = /^(\/|[a-z][a-z0-9+.-]*:\/\/)/i;
const IS_CAMPAIGN_PARAM = /^(utm_\w+|pid|c)=/;

/**
 * Removes the queries of addresses, except for what names a campaign. They may contain sign-in
 * tokens, one-time codes, and what opens a booking.
 */
export function withoutPrivateParams(properties: EventProperties): EventProperties {
  return Object.fromEntries(
    Object.entries(properties).map(([key, value]) => {
      if (typeof value !== "string" || !IS_ADDRESS.test(value)) return [key, value];
      const [path = "", query = ""] = value.replace(/#.*$/, "").split(/\?(.*)/s);
      const kept = query.split("&").filter((param) => IS_CAMPAIGN_PARAM.test(param));
      return [key, kept.length > 0 ? `${path}?${kept.join("&")}` : path];
    }),
  );
}
