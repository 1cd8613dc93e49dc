export { Intercom } from "./intercom";
export { Visibility, type MessengerUser } from "./types";
export { useIntercomPushMessage } from "./useIntercomPushMessage";
export { useMessages, useMessenger } from "./useMessenger";
