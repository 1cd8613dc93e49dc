import type { EventProperties } from "./types";

/** What tells who somebody is, or how to reach them. */
const contact = {
  person: ["email", "phone", "name", "first_name", "last_name"],
  event: ["email", "phone", "billingDetails"],
};

/**
 * What the services behind the event service don't hear of a person and of what they do: the terms
 * of Google's analytics forbid it, and attribution needs only the id. The event service hears all.
 */
const withheld = { Firebase: contact, AppsFlyer: contact };

/** Somebody may also type an address where something else is asked for. */
const holdsAddress = (value: unknown) => (JSON.stringify(value) ?? "").includes("@");

/** The part of somebody's traits, or of an event's properties, that a service may hear. */
export function forHearer<Properties extends EventProperties>(
  service: keyof typeof withheld,
  about: keyof typeof contact,
  properties: Properties | undefined,
) {
  const heard = Object.entries(properties ?? {}).filter(
    ([key, value]) => !withheld[service][about].includes(key) && !holdsAddress(value),
  );
  return Object.fromEntries(heard) as Partial<Properties>;
}
