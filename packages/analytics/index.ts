export { Analytics } from "./analytics";
export {
  ANONYMOUS_ID_QUERY_PARAM,
  generateAnonymousId,
  getAnonymousId,
  restoreAnonymousId,
  useAnonymousId,
} from "./anonymousId";
export { Campaigns } from "./campaigns";
export * from "./events";
export { getPlatformProperties } from "./getPlatformProperties";
export * from "./interactionEvents";
export { useRecordedEvents } from "./recordedEvents";
export { useTrackOnce } from "./useTrackOnce";
