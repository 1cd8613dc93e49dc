import { useQueryClient } from "@tanstack/react-query";
import { useCallback } from "react";

import type { GetUserProfileQuery } from "@/api/generated/types";
import { useUser } from "@/features/customer";

/**
 * Loads the profile and returns it at once. What `useUser` returns is only updated with the next
 * render.
 */
export function useReadProfile() {
  const client = useQueryClient();
  const { loadUserProfile } = useUser();
  return useCallback(async () => {
    await loadUserProfile();
    const [entry] = client.getQueriesData<GetUserProfileQuery>({ queryKey: ["GetUserProfile"] });
    return entry?.[1]?.user ?? undefined;
  }, [client, loadUserProfile]);
}
