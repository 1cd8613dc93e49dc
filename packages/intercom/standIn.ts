import type { Messenger } from "./types";
import { useMessenger } from "./useMessenger";

export function createStandIn(): Messenger {
  const { getState, setState, subscribe } = useMessenger;
  return {
    login: async (user) => setState({ user }),
    loginUnidentified: async () => setState({ user: {} }),
    logout: async () => setState({ user: null, draft: "", isOpen: false }),
    update: async (user) => setState({ user: { ...getState().user, ...user } }),
    show: async (view) => getState().open(view),
    hide: async () => getState().close(),
    setLauncherVisibility: async (launcher) => setState({ launcher }),
    sendPushToken: async () => undefined,
    logEvent: async () => undefined,
    onWindowChange: (callback) => {
      subscribe((state, previous) => {
        if (state.isOpen !== previous.isOpen) callback(state.isOpen);
      });
    },
    log: (operation, ...details) => console.info(`[@tarvik/intercom] ${operation}`, ...details),
  };
}
