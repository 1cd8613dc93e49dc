/** What a visitor allows. Strictly necessary things are always allowed. */
export interface ConsentPreferences {
  functional: boolean;
  marketingAndAnalytics: boolean;
  advertising: boolean;
  essential?: true;
}

export type ConsentCategory = Exclude<keyof ConsentPreferences, "essential">;

export const CONSENT_CATEGORIES: ConsentCategory[] = [
  "functional",
  "marketingAndAnalytics",
  "advertising",
];

export const ALLOW_ALL_PREFERENCES: ConsentPreferences = {
  functional: true,
  marketingAndAnalytics: true,
  advertising: true,
  essential: true,
};
