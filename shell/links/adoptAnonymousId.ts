import { restoreAnonymousId, useAnonymousId } from "@tarvik/analytics/anonymousId";

/** The id travels in request headers, where other characters make every request fail. */
const sendable = /^[!-~]{1,128}$/;

/** Takes over the id that a link brings, by which analytics knows its visitor elsewhere. */
export async function adoptAnonymousId(id: unknown) {
  if (typeof id !== "string" || !sendable.test(id)) return;
  // Earlier, the restored id would overwrite it.
  await restoreAnonymousId();
  useAnonymousId.getState().setAnonymousId(id);
}
