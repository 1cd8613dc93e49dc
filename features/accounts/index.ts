export { AuthProvider } from "./AuthProvider";
export { authRequired, LoginWallScreen } from "./authRequired";
export { Login } from "./lazyParts";
export { resolveReturnRoute } from "./returnRoute";
