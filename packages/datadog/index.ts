export { cleanDataForLogging } from "./cleanDataForLogging";
export { Datadog, Datadog as default } from "./datadog";
export {
  datadogGraphQLRequestMiddleware,
  datadogGraphQLResponseMiddleware,
} from "./graphQLMiddleware";
export { useDatadog } from "./useDatadog";
