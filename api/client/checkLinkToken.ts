import type { AuthToken } from "@tarvik/auth/authToken";

import { GetUserProfileDocument, RefreshTokenDocument } from "../generated/documents";
import { toAuthToken } from "../toAuthToken";
import { makeGetSdk } from "./getSdk";
import { createClientFor } from "./tarvikClient";

const getLinkSdk = makeGetSdk({
  RefreshToken: RefreshTokenDocument,
  GetUserProfile: GetUserProfileDocument,
});

/**
 * Asks the back end whose account a sign-in link opens. The link can't be trusted: its access token
 * and its refresh token may belong to different people, and anybody can write a name into the
 * first.
 */
export async function checkLinkToken(token: AuthToken) {
  const renewed = token.refreshToken ? await renew(token.refreshToken) : token;
  if (!renewed) throw new Error("The sign-in of the link is over");
  const { user } = await getLinkSdk(createClientFor(renewed)).GetUserProfile();
  if (!user?.id) throw new Error("The sign-in of the link is nobody's");
  return { token: renewed, owner: user.email || user.phone || undefined };
}

async function renew(refreshToken: string) {
  const reply = await getLinkSdk(createClientFor()).RefreshToken({ input: { refreshToken } });
  return toAuthToken(reply.refreshToken?.data);
}
