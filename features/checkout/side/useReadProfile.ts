import { useQueryClient } from "@tanstack/react-query";
import { useCallback } from "react";

import type { GetUserProfileQuery } from "@/api/generated/types";
import { useUser } from "@/features/booking";

/** Asks for the profile and answers it: what the screens draw follows a moment later. */
export function useReadProfile() {
  const client = useQueryClient();
  const { loadUserProfile } = useUser();
  return useCallback(async () => {
    await loadUserProfile();
    const [entry] = client.getQueriesData<GetUserProfileQuery>({ queryKey: ["GetUserProfile"] });
    return entry?.[1]?.user ?? undefined;
  }, [client, loadUserProfile]);
}
