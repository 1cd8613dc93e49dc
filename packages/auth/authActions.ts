import type { AuthToken } from "./authToken";

/** The token as the back end sends it. Parts of it may be missing. */
export interface LoginReply {
  accessToken?: string | null;
  refreshToken?: string | null;
  expiry?: number | null;
}

type LoginData = Promise<LoginReply | null | undefined>;

export interface CheckedToken {
  token: AuthToken;
  /** The address or number by which the account is known. */
  owner?: string;
}

/** The requests that signing in needs. Each rejects with the back end's error. */
export interface AuthActions {
  authenticateWithEmail: (input: {
    email: string;
    sendPhoneOtp?: boolean;
  }) => Promise<{ status?: string | null; phoneMasked?: string | null } | null | undefined>;
  authenticateWithPhone: (input: {
    phone: string;
  }) => Promise<{ status?: string | null } | null | undefined>;
  authenticateWithSocial: (input: { jwt: string }) => LoginData;
  verifyEmailCode: (input: {
    email: string;
    verificationCode: string;
    sendPhoneOtp?: boolean;
  }) => LoginData;
  verifyPhoneCode: (input: { phone: string; verificationCode: string }) => LoginData;
  /** Makes an account for an address that has none. */
  register: (input: { email: string }) => LoginData;
  /** Returns a fresh token for the one of a link. The running session doesn't matter. */
  checkLinkToken: (token: AuthToken) => Promise<CheckedToken>;
}
