const ExternalReviewsEnum = {
  GMB: "gmb",
  ExternalGMB: "external_gmb",
  Trustpilot: "trustpilot",
  InApp: "in_app",
  AppStore: "app_store",
  PlayStore: "play_store",
} as const;

/** Countries whose stores send good reviews to Google first. */
const PRIORITIZE_GMB_REVIEWS_FOR_COUNTRIES: readonly string[] = [];

interface ReviewPages {
  gmbHost: string;
  trustpilotDomain: string;
  appStoreHost: string;
  playStoreHost: string;
  companyDomain: string;
  appStoreId: string;
  androidId: string;
}

/** The addresses of the outside pages on which reviews are written. */
export function createExternalReviews(pages: ReviewPages) {
  const { gmbHost, trustpilotDomain, appStoreHost, playStoreHost } = pages;
  return {
    gmbUrl: (placeId: string) =>
      `https://${gmbHost}/local/writereview?placeid=${encodeURIComponent(placeId)}`,
    trustpilotUrl: (countryCode: string) =>
      `https://${countryCode.toLowerCase()}.${trustpilotDomain}/evaluate/${pages.companyDomain}`,
    /** Empty if the build doesn't name the app there. */
    appStoreUrl:
      pages.appStoreId &&
      `https://${appStoreHost}/app/apple-store/id${pages.appStoreId}?action=write-review`,
    playStoreUrl:
      pages.androidId &&
      `https://${playStoreHost}/store/apps/details?id=${pages.androidId}&showAllReviews=true`,
  };
}

export type ExternalReviews = ReturnType<typeof createExternalReviews>;

export interface ReviewedStore {
  gmbExternalId?: string | null;
  gmbLocationPlaceId?: string | null;
  city?: {
    country?: string | null;
    mainStore?: { gmbLocationPlaceId?: string | null } | null;
  } | null;
}

interface GMBQuestion {
  pages: ExternalReviews;
  store: ReviewedStore;
  useExternalGmb: boolean;
}

/** The Google page for reviews of the store, or else of the main store of its city. */
function getGMBReviewsUrl({ pages, store, useExternalGmb }: GMBQuestion) {
  const own = (useExternalGmb && store.gmbExternalId) || store.gmbLocationPlaceId;
  if (own) return { url: pages.gmbUrl(own), source: "store" } as const;
  const main = store.city?.mainStore?.gmbLocationPlaceId;
  return main ? ({ url: pages.gmbUrl(main), source: "main-city-store" } as const) : null;
}

const isPrioritized = ({ city }: ReviewedStore) =>
  PRIORITIZE_GMB_REVIEWS_FOR_COUNTRIES.includes(city?.country ?? "");

interface ExternalReviewQuestion extends Omit<GMBQuestion, "store"> {
  store?: ReviewedStore | null;
  reviewPlatform: string;
  /** A country code. */
  trustpilotLanguage: string;
}

export function getExternalReviewConfig(question: ExternalReviewQuestion) {
  const { pages, store, reviewPlatform, useExternalGmb, trustpilotLanguage } = question;
  const gmb = store && getGMBReviewsUrl({ pages, store, useExternalGmb });
  const isGoogle =
    gmb && (gmb.source === "store" || reviewPlatform === "gmb" || isPrioritized(store));
  return isGoogle
    ? ({
        name: "Google",
        platform: ExternalReviewsEnum.GMB,
        url: gmb.url,
        gmbSource: gmb.source,
        useExternalGmb,
      } as const)
    : ({
        name: "Trustpilot",
        platform: ExternalReviewsEnum.Trustpilot,
        url: pages.trustpilotUrl(trustpilotLanguage),
      } as const);
}

interface ReviewRouting {
  /** The remote setting `SubmitReviewDestinationRouting`. */
  routing: string;
  /** The remote setting `SubmitEmailReviewDestination`. */
  emailDestination: string;
  useExternalGmb: boolean;
  trustpilotLanguage: string;
}

interface ReviewDestination {
  destination: (typeof ExternalReviewsEnum)[keyof typeof ExternalReviewsEnum];
  /** Absent if the review continues in the app. */
  url?: string;
  gmbSource?: "main-city-store" | "store";
}

/** Where to send somebody who has tapped this many stars in a mail. */
export function getReviewDestination(
  rating: number | undefined,
  store: ReviewedStore | null | undefined,
  { routing, emailDestination, useExternalGmb, trustpilotLanguage }: ReviewRouting,
  pages: ExternalReviews,
): ReviewDestination {
  const inApp: ReviewDestination = { destination: ExternalReviewsEnum.InApp };
  if (!rating || rating < 4 || !store) return inApp;
  const gmb = getGMBReviewsUrl({ pages, store, useExternalGmb });
  const google: ReviewDestination | null = gmb && {
    destination: ExternalReviewsEnum.GMB,
    url: gmb.url,
    gmbSource: gmb.source,
  };
  if (google && isPrioritized(store)) return google;
  if (routing === "app_store" && rating === 5 && pages.appStoreUrl)
    return { destination: ExternalReviewsEnum.AppStore, url: pages.appStoreUrl };
  if (routing === "play_store" && rating === 5 && pages.playStoreUrl)
    return { destination: ExternalReviewsEnum.PlayStore, url: pages.playStoreUrl };
  if (emailDestination === "in_app") return inApp;
  if (google) return google;
  if (routing === "trustpilot")
    return {
      destination: ExternalReviewsEnum.Trustpilot,
      url: pages.trustpilotUrl(trustpilotLanguage),
    };
  return inApp;
}
