import { createContext } from "react";

import type { SettingUser } from "./types";

/** The signed-in user's e-mail address, by which remote settings can be aimed at a person. */
export const FlagUserEmailContext = createContext<string | undefined>(undefined);

export interface FlagUser {
  id: string;
  email?: string;
  country?: string;
  custom?: Record<string, string | null | undefined>;
}

export function toSettingUser({ id, email, country, custom = {} }: FlagUser): SettingUser {
  const given = Object.entries(custom).filter(
    (entry): entry is [string, string] => entry[1] != null,
  );
  return {
    identifier: id,
    email: email || undefined,
    country: country || undefined,
    custom: Object.fromEntries(given),
  };
}
