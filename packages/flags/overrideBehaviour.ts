/** Decides whether the given settings (local) or the service's (remote) count. */
export enum OverrideBehaviour {
  /** The service is never asked. */
  LocalOnly,
  LocalOverRemote,
  RemoteOverLocal,
}
