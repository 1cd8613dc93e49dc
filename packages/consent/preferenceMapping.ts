import type { ConsentCategory, ConsentPreferences } from "./preferences";

/** A tool that the event-collection service hands events on to. */
export interface Destination {
  id: string;
  /** The category in which the service lists it. */
  category: string;
}

const ADVERTISING_CATEGORIES = ["Advertising", "Tag Managers"];

const FUNCTIONAL_CATEGORIES = [
  "CRM",
  "Customer Success",
  "Deep Linking",
  "Helpdesk",
  "Livechat",
  "Performance Monitoring",
  "Personalization",
  "SMS & Push Notifications",
  "Security & Fraud",
];

function categoryOf({ category }: Destination): ConsentCategory {
  if (ADVERTISING_CATEGORIES.includes(category)) return "advertising";
  if (FUNCTIONAL_CATEGORIES.includes(category)) return "functional";
  return "marketingAndAnalytics";
}

/** Tells for each destination whether the visitor allows it. */
export function preferenceMapping(
  destinations: Destination[],
  customPreferences: ConsentPreferences,
) {
  const decisions = destinations.map((destination) => [
    destination.id,
    customPreferences[categoryOf(destination)],
  ]);
  return {
    destinationPreferences: Object.fromEntries(decisions) as Record<string, boolean>,
    customPreferences,
  };
}
