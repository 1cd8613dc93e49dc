import type { EventProperties } from "./types";

/** The fields that tell who somebody is, or how to reach them. */
const contact = {
  person: ["email", "phone", "name", "first_name", "last_name"],
  event: ["email", "phone", "billingDetails"],
};

/**
 * The fields that these services don't get. The terms of Google's analytics forbid them, and
 * attribution needs only the id. The event service itself gets everything.
 */
const withheld = { Firebase: contact, AppsFlyer: contact };

/** People may also type an e-mail address into another field. */
const holdsAddress = (value: unknown) => (JSON.stringify(value) ?? "").includes("@");

/** Returns those traits of a person, or properties of an event, that the service may get. */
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
