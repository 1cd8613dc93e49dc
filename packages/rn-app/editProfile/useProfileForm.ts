import { useEffect, useMemo, useState } from "react";
import { useForm } from "react-hook-form";

import { inMemoryAuthToken } from "@tarvik/auth/authToken";

import { getUserDetailsInitialValues, type UserDetails } from "./userDetails";

export interface StoredProfile {
  id?: string | null;
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
}

/**
 * What somebody had typed when their session ended. It is only kept in memory, and nobody else gets
 * to see it.
 */
let unsaved: { owner?: string | null; changes: Partial<UserDetails> } | undefined;

function getChanges({ phone, ...texts }: UserDetails, stored: UserDetails): Partial<UserDetails> {
  const changed = Object.entries(texts).filter(
    ([name, text]) => text !== stored[name as keyof typeof texts],
  );
  // Don't keep half a phone number. The field couldn't show it again and would be empty, and saving
  // would then remove the old number.
  const hasNewPhone = phone?.number !== stored.phone?.number && phone?.valid !== false;
  return { ...Object.fromEntries(changed), ...(hasNewPhone && { phone }) };
}

/**
 * The form starts with the stored profile. If customers had to sign in again, it also has the
 * changes that they had typed before.
 */
export function useProfileForm({ id, firstName, lastName, email, phone }: StoredProfile) {
  const stored = useMemo(
    () => getUserDetailsInitialValues({ firstName, lastName, email, phone }),
    [firstName, lastName, email, phone],
  );
  const [first] = useState(() => {
    const changes = id && unsaved?.owner === id ? unsaved.changes : {};
    return { stored, values: { ...stored, ...changes } };
  });
  const form = useForm<UserDetails>({
    mode: "all",
    // When the profile has been saved, the fields show what was stored.
    values: stored === first.stored ? first.values : stored,
  });

  const { getValues } = form;
  useEffect(
    () => () => {
      const changes = getChanges(getValues(), stored);
      unsaved = inMemoryAuthToken ? undefined : { owner: id, changes };
    },
    [id, stored, getValues],
  );
  return form;
}
