import { webDomain } from "@tarvik/config/baseConfig";

/** Brings a friend to the search screen; not the host of attribution links. */
const HOST = process.env.EXPO_PUBLIC_REFERRAL_LINK_HOST || `links.${webDomain}`;

/** Invites a friend with a coupon code. */
export function getReferralLink({ code, firstName }: { code?: string | null; firstName: string }) {
  const coupon = encodeURIComponent(code ?? "");
  const friend = encodeURIComponent(firstName);
  return `https://${HOST}/refer-friends?coupon=${coupon}&referralModal=true&friend=${friend}`;
}
