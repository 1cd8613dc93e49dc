import { createZustandStore } from "@tarvik/storage/createZustandStore";

import { type MessengerUser, type MessengerView, Visibility } from "./types";

export interface Message {
  from: "me" | "support";
  text: string;
  at: string;
}

interface MessengerState {
  isOpen: boolean;
  view: MessengerView;
  launcher: Visibility;
  user: MessengerUser | null;
  /** The text that is written but not sent yet. */
  draft: string;
  /** By the id of the person who is signed in to the messenger. */
  conversations: Record<string, Message[]>;
  open: (view: MessengerView) => void;
  close: () => void;
  setDraft: (text: string) => void;
  /** Sends the draft. */
  send: () => void;
}

const NOBODY = "";

/**
 * Replaces the messenger where its service can't run. A panel shows this state and calls its
 * functions.
 */
export const useMessenger = createZustandStore<MessengerState>({
  name: "useMessenger",
  initializer: (set, get) => ({
    isOpen: false,
    view: { type: "space", space: "HOME" },
    launcher: Visibility.GONE,
    user: null,
    draft: "",
    conversations: {},
    open: (view) =>
      set({ isOpen: true, view, draft: (view.type === "composer" && view.text) || get().draft }),
    close: () => set({ isOpen: false }),
    setDraft: (draft) => set({ draft }),
    send: () => {
      const { draft, user, conversations } = get();
      if (!draft.trim()) return;
      const id = user?.userId ?? NOBODY;
      const message: Message = { from: "me", text: draft.trim(), at: new Date().toISOString() };
      const conversation = [...(conversations[id] ?? []), message];
      set({ draft: "", conversations: { ...conversations, [id]: conversation } });
    },
  }),
});

const NO_MESSAGES: Message[] = [];

/** The messages of the person who is signed in to the messenger. */
export function useMessages() {
  return useMessenger((state) => state.conversations[state.user?.userId ?? NOBODY] ?? NO_MESSAGES);
}
