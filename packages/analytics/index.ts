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
export * from "./interactionEvents";
export { useRecordedEvents } from "./recordedEvents";
