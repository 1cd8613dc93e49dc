import { titleCase } from "./titleCase";

interface Named {
  firstName?: string | null;
  lastName?: string | null;
}

export function getFullName(person: Named | null | undefined) {
  return titleCase(`${person?.firstName ?? ""} ${person?.lastName ?? ""}`).trim();
}
