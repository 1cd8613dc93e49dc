import { useIsMutating, useMutation, useQuery, useQueryClient } from "@tanstack/react-query";
import { Datadog } from "@tarvik/datadog/datadog";
import { useCallback } from "react";

import { readLocationPermissions, requestLocationPermissions } from "./locationPermissions";
import type { LocationPermission } from "./types";

const queryKey = ["LocationPermission"];
const mutationKey = ["requestLocationPermissions"];

const refused: LocationPermission = {
  canAskAgain: false,
  expires: "never",
  granted: false,
  status: "denied",
};

/** Whether the app may use the device's location. All screens share one answer. */
export function useLocationPermission() {
  const client = useQueryClient();
  const { data, isFetching, refetch } = useQuery({
    queryKey,
    queryFn: readLocationPermissions,
    staleTime: Infinity,
    networkMode: "always",
  });
  const { mutateAsync } = useMutation({
    mutationKey,
    mutationFn: requestLocationPermissions,
    onSuccess: (answer) => client.setQueryData(queryKey, answer),
    onError(error) {
      client.setQueryData(queryKey, refused);
      void Datadog.addAction("Asking for location permission failed", { error });
    },
  });
  const isAsking = useIsMutating({ mutationKey }) > 0;

  const recheck = useCallback(async () => {
    const { data: permission } = await refetch({ throwOnError: true });
    return permission!;
  }, [refetch]);
  const askForPermission = useCallback(() => mutateAsync(), [mutateAsync]);

  return {
    isChecking: isFetching || isAsking,
    hasPermission: data?.granted,
    canAskAgain: data?.canAskAgain,
    recheck,
    askForPermission,
  };
}
