export interface RealtimeSettings {
  appKey: string;
  cluster: string;
  /** A server to use in place of the service's own. */
  url?: string;
}

export interface RealtimeHandlers {
  onEvent: (channel: string, event: string) => void;
  onError: (error: unknown) => void;
}

/** What the app needs of the realtime service. `connect` may be called while connected. */
export interface RealtimeClient {
  connect: () => void;
  disconnect: () => void;
  subscribe: (channel: string) => void;
  unsubscribe: (channel: string) => void;
  /** Whether the channel's events arrive at this moment. */
  isJoined: (channel: string) => boolean;
}

export type CreateRealtimeClient = (
  settings: RealtimeSettings,
  handlers: RealtimeHandlers,
) => RealtimeClient;
