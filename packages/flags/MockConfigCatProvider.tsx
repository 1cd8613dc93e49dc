import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { type ComponentType, type PropsWithChildren, useState } from "react";

import { ConfigCatProvider } from "./ConfigCatProvider";
import type { SettingValue } from "./types";

type Settings = Record<string, SettingValue | undefined>;

/**
 * For component catalogues. Remote settings have the given values, or else the defaults of their
 * readers.
 */
export function MockConfigCatProvider({
  flagOverrides = {},
  children,
}: PropsWithChildren<{ flagOverrides?: Settings }>) {
  // Each example needs its own cache. Otherwise two examples on one page would share their
  // settings.
  const [client] = useState(
    () => new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } }),
  );
  return (
    <QueryClientProvider client={client}>
      <ConfigCatProvider config={{ key: "", flagOverrides }}>{children}</ConfigCatProvider>
    </QueryClientProvider>
  );
}

interface StoryContext {
  id: string;
  parameters: { featureFlags?: Settings };
}

/** Gives a story of a component catalogue the remote settings that it names. */
export function withFeatureFlags(Story: ComponentType, { id, parameters }: StoryContext) {
  return (
    <MockConfigCatProvider key={id} flagOverrides={parameters.featureFlags}>
      <Story />
    </MockConfigCatProvider>
  );
}
