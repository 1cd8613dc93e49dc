import type { RouteParams } from "@tarvik/navigation/useRouteParams";
import { Persistency } from "@tarvik/storage/persistency";
import { DateTime } from "@tarvik/utils/dateTime";

/** What a link may bring along. */
export interface ReferralCodes {
  referral?: string;
  coupon?: string;
  /** Names a visit from the map service, which wants to hear of the booking. */
  rwgToken?: string;
}

export const NEW_ON_TARVIK_DISCOUNT_CODE = "NEWONTARVIK";

/** Anybody may use these, so nothing is learnt from a link with one of them. */
const PUBLIC_CODES = [NEW_ON_TARVIK_DISCOUNT_CODE, "TARVIK10", "HALFPRICE"];

const keys = { coupon: "coupon", referral: "referral", rwgToken: "rwg_token" } as const;

export async function getPersistedCodes(): Promise<ReferralCodes> {
  const read = async (key: string) => (await Persistency.getCookie(key)) ?? undefined;
  return {
    referral: await read(keys.referral),
    coupon: await read(keys.coupon),
    rwgToken: await read(keys.rwgToken),
  };
}

function readCodes(params: RouteParams): ReferralCodes {
  const read = (...names: string[]) => {
    for (const name of names) {
      const value = [params[name]].flat()[0];
      if (value !== undefined && value !== "") return String(value);
    }
    return undefined;
  };
  return {
    coupon: read("coupon", "couponCode"),
    referral: read("ref", "referralCode"),
    rwgToken: read("rwg_token"),
  };
}

/** Signs and QR codes stand in one place: whoever put them up has brought this customer now. */
function isFromSign({ utm_campaign: campaign, utm_medium: medium }: RouteParams) {
  return (
    campaign === "signage" ||
    campaign === "partner_qr_code_booking" ||
    (campaign === "affiliate" && medium === "qrcode")
  );
}

export function mergeCodes(params: RouteParams, stored: ReferralCodes): ReferralCodes {
  const given = readCodes(params);
  return {
    referral: isFromSign(params) ? given.referral : (stored.referral ?? given.referral),
    coupon: given.coupon ?? stored.coupon,
    rwgToken: stored.rwgToken ?? given.rwgToken,
  };
}

/** A kept referral or token stays until it expires: the first who sent the customer counts. */
export async function storeCodes(codes: ReferralCodes, stored: ReferralCodes) {
  const { coupon, referral, rwgToken } = codes;
  if (coupon) {
    if (PUBLIC_CODES.includes(coupon)) return;
    await Persistency.setCookie({ key: keys.coupon, value: coupon, path: "/" });
  }
  const expires = DateTime.now().plus({ days: 30 });
  if (referral && !stored.referral) {
    await Persistency.setCookie({ key: keys.referral, value: referral, path: "/", expires });
  }
  if (rwgToken && !stored.rwgToken) {
    await Persistency.setCookie({ key: keys.rwgToken, value: rwgToken, path: "/", expires });
  }
}
