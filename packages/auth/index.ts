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
