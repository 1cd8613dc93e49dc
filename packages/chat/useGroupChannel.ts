import { useQuery } from "@tanstack/react-query";

import { useSendbird } from "./SendbirdProvider";

const FRESH_MS = 30_000;

/** Loads a channel of the connected user. */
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
    // Keep the same object: with another one, the conversation on the screen would start anew.
    structuralSharing: (known, found) => known ?? found,
    // Forget the channel at once: it doesn't work without its connection, and the next user mustn't
    // get it.
    gcTime: 0,
  });
  return { isLoading, channel, url: channel?.url, isError, refetch };
}
