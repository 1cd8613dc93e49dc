export { Intercom } from "./intercom";
export { Visibility, type MessengerUser } from "./types";
export { useIntercom } from "./useIntercom";
export { useIntercomPushMessage } from "./useIntercomPushMessage";
export { useMessages, useMessenger } from "./useMessenger";
