import { webDomain } from "@tarvik/config/baseConfig";

/** The host of invitations. It isn't the one of the attribution service's links. */
const HOST = process.env.EXPO_PUBLIC_REFERRAL_LINK_HOST || `links.${webDomain}`;

/** A link that invites a friend to the search screen, with a coupon. */
export function getReferralLink({ code, firstName }: { code?: string | null; firstName: string }) {
  const coupon = encodeURIComponent(code ?? "");
  const friend = encodeURIComponent(firstName);
  return `https://${HOST}/refer-friends?coupon=${coupon}&referralModal=true&friend=${friend}`;
}
