/** How given settings and the service's stand to each other. */
export enum OverrideBehaviour {
  /** The service is never asked. */
  LocalOnly,
  LocalOverRemote,
  RemoteOverLocal,
}
