import { createContext } from "react";

import type { SettingUser } from "./types";

/**
 * The signed-in user's e-mail address. The service can give single people their own settings by it.
 */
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
