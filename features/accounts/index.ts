export { AuthProvider } from "./AuthProvider";
export { authRequired, LoginWallScreen } from "./authRequired";
export { resolveReturnRoute } from "./returnRoute";
