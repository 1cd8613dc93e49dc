/**
 * A released web app doesn't tell the messenger who asks. It can't show the conversations of an
 * account, so each new message says what it is about.
 */
export const asksAsVisitor =
  process.env.EXPO_OS === "web" && !__DEV__ && !process.env.EXPO_PUBLIC_SANDBOX_URL;
