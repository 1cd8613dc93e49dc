import { useGetUserReferralCouponCodeQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";

export type ReferralStatus = "unauthenticated" | "loading" | "active" | "inactive";

/** Whether the signed-in user has a code to invite friends with. */
export function useReferralStatus() {
  const { authenticated } = useAuth();
  const { data, isLoading, isError, isFetching, refetch } = useGetUserReferralCouponCodeQuery(
    undefined,
    { enabled: authenticated },
  );
  const code = (authenticated && data?.user?.referralCouponCode) || undefined;
  const known: ReferralStatus = code ? "active" : "inactive";
  const status = !authenticated ? "unauthenticated" : isLoading ? "loading" : known;
  // A failure says nothing about the code.
  const isFailed = authenticated && isError && !data;
  return { code, status, isFailed, isRetrying: isFailed && isFetching, retry: refetch } as const;
}
