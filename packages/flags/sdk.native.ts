import { Experiment } from "@amplitude/experiment-react-native-client";
import { removeEmptyValues } from "@tarvik/utils/removeEmptyValues";

import { createLocalExperiments } from "./localExperiments";
import type { CreateExperiments } from "./types";

export const createExperiments: CreateExperiments = (settings, onExposure) => {
  const { sdkKey, serverUrl, flagsServerUrl } = settings;
  if (!sdkKey) return createLocalExperiments(settings, onExposure);
  const client = Experiment.initialize(sdkKey, {
    exposureTrackingProvider: { track: onExposure },
    retryFetchOnFailure: true,
    // The provider already refreshes the variants every five minutes. The SDK would also do it
    // every minute.
    pollOnStart: false,
    // Leave out missing addresses: `undefined` would replace the service's own.
    ...removeEmptyValues({ serverUrl, flagsServerUrl }),
  });
  return {
    restored: client.cacheReady(),
    start: (user) => client.start(user),
    updateUser: async (user) => {
      // Start again, because only that also loads the flags that the phone evaluates itself.
      client.stop();
      await client.start(user);
    },
    getVariant: (key, fallback) => client.variant(key, fallback),
    getAllVariants: () => client.all(),
  };
};
