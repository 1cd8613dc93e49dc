import type { RouteParams } from "@tarvik/navigation/useRouteParams";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { DateTime } from "@tarvik/utils/dateTime";

/** The codes that a link may bring. */
export interface ReferralCodes {
  referral?: string;
  coupon?: string;
  /** Marks a visit that the map service has sent. The service is told if a booking follows. */
  rwgToken?: string;
}

export const NEW_ON_TARVIK_DISCOUNT_CODE = "NEWONTARVIK";

/** Anybody may use these codes, so a link with one of them isn't remembered. */
const PUBLIC_CODES = [NEW_ON_TARVIK_DISCOUNT_CODE, "TARVIK10", "HALFPRICE"];

const keys = {
  coupon: PersistencyKeys.COUPON,
  referral: PersistencyKeys.REFERRAL,
  rwgToken: PersistencyKeys.RWG_TOKEN,
};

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

/**
 * Whether the link is from a sign or a QR code. Whoever put that up has brought the customer this
 * time, so their code replaces an older one.
 */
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

/** A stored referral or token isn't replaced before it expires: the first link counts. */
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

/** Forgets the coupon if it is one of these. */
export async function forgetCoupon(codes: string[]) {
  const { coupon } = await getPersistedCodes();
  if (coupon && codes.includes(coupon)) await Persistency.removeCookie({ key: keys.coupon });
}
