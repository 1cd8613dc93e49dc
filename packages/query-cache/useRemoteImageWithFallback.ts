import { useQuery } from "@tanstack/react-query";
import type { ImageSourcePropType } from "react-native";

interface Options {
  uri: string;
  fallbackImage: ImageSourcePropType;
  isDisabled?: boolean;
}

/** Returns the remote picture once it is known to exist, and the fallback until then. */
export function useRemoteImageWithFallback({ uri, fallbackImage, isDisabled = false }: Options) {
  const { data, error } = useQuery({
    queryKey: ["useRemoteImageWithFallback", uri, fallbackImage],
    queryFn: async () => ((await fetch(uri)).ok ? { uri } : null),
    enabled: !isDisabled,
    retry: false,
    notifyOnChangeProps: ["data", "error"],
  });

  return {
    isChecking: !isDisabled && data === undefined && !error,
    isOK: Boolean(data),
    source: data ?? fallbackImage,
  };
}
