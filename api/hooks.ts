export { useTarvikClient } from "./client/useTarvikClient";
export { useTarvikSdk } from "./client/useTarvikSdk";
export * from "./generated/hooks";
