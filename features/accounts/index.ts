export { AuthProvider } from "./AuthProvider";
export { authRequired } from "./authRequired";
