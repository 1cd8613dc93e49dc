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

/** What somebody had typed when their session ended; never written down, nor shown to others. */
let unsaved: { owner?: string | null; changes: Partial<UserDetails> } | undefined;

function getChanges({ phone, ...texts }: UserDetails, stored: UserDetails): Partial<UserDetails> {
  const changed = Object.entries(texts).filter(
    ([name, text]) => text !== stored[name as keyof typeof texts],
  );
  // The field can't take up half a number again: it would stand empty, and take the old one away.
  const hasNewPhone = phone?.number !== stored.phone?.number && phone?.valid !== false;
  return { ...Object.fromEntries(changed), ...(hasNewPhone && { phone }) };
}

/** Begins with the stored profile. Whoever had to sign in again goes on with what they had typed. */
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
    // The saved record replaces what stands in the fields.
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
