import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

type SendToken = (token: string) => Promise<{ isSuccess: boolean }>;

/** Sends the device's push token to the back end, once for each token and user. */
export async function trySendPushNotificationTokenToServer(send: SendToken) {
  const signIn = await Persistency.getItem(PersistencyKeys.AUTH_TOKEN_KEY);
  const token = await Persistency.getItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN);
  const sentFlag = PersistencyKeys.PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER;
  if (!signIn || !token || (await Persistency.getItem(sentFlag)) === "true") return;
  const { isSuccess } = await send(token);
  if (isSuccess) await Persistency.setItem(sentFlag, "true");
}
