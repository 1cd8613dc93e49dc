/** Does nothing: the messenger is used through `Intercom`, also in components. */
export function useIntercom() {}
