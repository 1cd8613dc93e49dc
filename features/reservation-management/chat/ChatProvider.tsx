import { type PropsWithChildren, useCallback } from "react";

import { useTarvikSdk } from "@/api/hooks";
import { useUser } from "@/features/customer";
import { useAuth } from "@tarvik/auth/useAuth";
import { getNickname, getSendbirdID } from "@tarvik/chat/identity";
import { SendbirdProvider } from "@tarvik/chat/SendbirdProvider";
import { Config } from "@tarvik/config/config";
import { Feature } from "@tarvik/config/keys";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";

/** Connects the signed-in user to the chat service, with a token from the back end. */
export function ChatProvider({ children }: PropsWithChildren) {
  const { authenticated } = useAuth();
  const { user } = useUser();
  const isFeatureOn = useIsFeatureEnabled(Feature.Sendbird);
  const sdk = useTarvikSdk();

  const getToken = useCallback(async () => {
    const { generateChatSessionToken: token } = await sdk.GenerateChatSessionToken();
    if (!token) throw new Error("The back end gave no token for the chat");
    return token;
  }, [sdk]);

  return (
    <SendbirdProvider
      {...Config.sendbird}
      userId={getSendbirdID(user.id)}
      nickname={getNickname(user)}
      isChatEnabled={authenticated && Boolean(user.id) && isFeatureOn}
      getToken={getToken}
    >
      {children}
    </SendbirdProvider>
  );
}
