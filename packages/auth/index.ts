export type { AuthActions } from "./authActions";
export { AuthProvider } from "./AuthProvider";
export { Firebase } from "./firebase";
export { ImpersonateBanner } from "./ImpersonateBanner";
export { logout } from "./logout";
export {
  getAuthToken,
  initInMemoryAuthToken,
  isTokenExpired,
  removeAuthToken,
  setAuthToken,
} from "./authToken";
export { AuthContext, useAuth } from "./useAuth";
export { useIsImpersonating } from "./useIsImpersonating";
export { AuthError, AuthMethods } from "./authError";
export { AuthWithButton } from "./AuthWithButton";
export { AuthWithGoogleButton } from "./AuthWithGoogleButton";
export { isVerifiedTarvikian } from "./isVerifiedTarvikian";
export { LoginSection } from "./LoginSection";
export { LoginSeparator } from "./LoginSeparator";
export { LoginWithCodeForm } from "./LoginWithCodeForm";
export { MarketingConsentCheckbox } from "./MarketingConsentCheckbox";
export { SocialLogin } from "./SocialLogin";
export { useAuthMutations } from "./useAuthMutations";
export { useMarketingConsent } from "./useMarketingConsent";
