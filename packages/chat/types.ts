export interface ChatSettings {
  appId: string;
  /** Servers to use in place of the service's own. */
  customApiHost?: string;
  customWebSocketHost?: string;
  userId: string;
  /**
   * Returns the token that proves who connects. Called for each connection, and when a token has
   * expired.
   */
  getToken: () => Promise<string>;
}

/** A file as a picker or a browser's file field returns it. Its size is in bytes. */
export type SendableFile = File | { uri: string; name: string; type: string; size?: number };

export interface ChatMessage {
  /**
   * Stays the same from the first attempt to send, so that the message doesn't jump or appear
   * twice.
   */
  key: string;
  state: "sending" | "sent" | "failed";
  /** Missing for messages of the service itself. */
  sender?: { id: string; name: string };
  /** Milliseconds. */
  sentAt: number;
  isEdited: boolean;
  text: string;
  file?: { name: string; type: string; url: string };
  /** By two-letter language. */
  translations: Readonly<Record<string, string>>;
  /** The message that this one answers. */
  quoted?: { senderName: string; text: string };
}

export interface Conversation {
  /** Oldest first. */
  messages: ChatMessage[];
  hasEarlier: boolean;
}

export interface ConversationEvents {
  onChange: (conversation: Conversation) => void;
  /** The messages could not be read. */
  onFail: () => void;
  /** The channel was deleted, or the user banned from it. */
  onGone: () => void;
}

export interface TextToSend {
  text: string;
  translationTargetLanguages: string[];
  /** Key of the message that it answers. */
  quotedKey?: string;
}

/** An open conversation. Messages are named by their keys. */
export interface OpenConversation {
  loadEarlier: () => Promise<void>;
  sendText: (message: TextToSend) => void;
  sendFile: (file: SendableFile) => void;
  sendAgain: (key: string) => void;
  edit: (key: string, text: string) => Promise<void>;
  remove: (key: string) => Promise<void>;
  close: () => void;
}

export interface ChatChannel {
  url: string;
  open: (events: ConversationEvents) => OpenConversation;
}

export interface ChatConnection {
  /** The service refuses larger files. */
  maxFileBytes: number;
  getChannel: (url: string) => Promise<ChatChannel>;
  /** The name under which the store sees the user. */
  setNickname: (nickname: string) => Promise<void>;
  disconnect: () => Promise<void>;
}

export type ConnectChat = (settings: ChatSettings) => Promise<ChatConnection>;
