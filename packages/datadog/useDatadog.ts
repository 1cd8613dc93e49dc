/** Monitoring is used through `Datadog`, also in components. This tells whoever expects a hook. */
export function useDatadog(): never {
  throw new Error("@tarvik/datadog: useDatadog is not implemented");
}
