import { useState } from "react";

import { type CookieAttributes, readConsent, writeConsent } from "./consentCookie";
import { type Destination, preferenceMapping } from "./preferenceMapping";
import {
  ALLOW_ALL_PREFERENCES,
  type ConsentCategory,
  type ConsentPreferences,
} from "./preferences";
import { useCookiePreferences } from "./useCookiePreferences";

/** Where the app's events go on to. */
const DESTINATIONS: Destination[] = [
  { id: "Actions Amplitude", category: "Analytics" },
  { id: "Firebase", category: "Analytics" },
  { id: "AppsFlyer", category: "Attribution" },
];

/** The choice that a visitor is making, and the one that this browser keeps. */
export function useConsentBuilder(cookieAttributes?: CookieAttributes) {
  const [stored, setStored] = useState(readConsent);
  const [preferences, setPreferences] = useState(stored?.custom ?? ALLOW_ALL_PREFERENCES);

  return {
    preferences,
    /** For each destination, whether the visitor has allowed it, now or on an earlier visit. */
    decisions: stored?.destinations ?? {},
    newDestinations: DESTINATIONS.filter(({ id }) => stored?.destinations[id] === undefined),

    toggle: (category: ConsentCategory) =>
      setPreferences((current) => ({ ...current, [category]: !current[category] })),

    saveConsent: (chosen: ConsentPreferences) => {
      const { destinationPreferences, customPreferences } = preferenceMapping(DESTINATIONS, chosen);
      const consent = { destinations: destinationPreferences, custom: customPreferences };
      writeConsent(consent, cookieAttributes);
      setStored(consent);
      setPreferences(chosen);
      useCookiePreferences.setState({ preferences: chosen, currentDialog: false });
    },
  };
}
