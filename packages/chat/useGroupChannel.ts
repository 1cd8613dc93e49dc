import { useQuery } from "@tanstack/react-query";

import { useSendbird } from "./SendbirdProvider";

const FRESH_MS = 30_000;

/** A channel of the connected user, read anew by each part that shows it. */
export function useGroupChannel(channelURL = "", refetchInterval?: number) {
  const { connection } = useSendbird();
  const {
    data: channel,
    isLoading,
    isError,
    refetch,
  } = useQuery({
    queryKey: ["Sendbird", "get_channel", channelURL],
    queryFn: () => connection!.getChannel(channelURL),
    enabled: Boolean(connection && channelURL),
    refetchOnMount: "always",
    staleTime: FRESH_MS,
    refetchInterval,
    retry: 1,
    // The conversation on the screen would begin anew with another object.
    structuralSharing: (known, found) => known ?? found,
    // It is of no use once its connection has ended, and no business of the next user.
    gcTime: 0,
  });
  return { isLoading, channel, url: channel?.url, isError, refetch };
}
