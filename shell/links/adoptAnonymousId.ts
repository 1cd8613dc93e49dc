import { restoreAnonymousId, useAnonymousId } from "@tarvik/analytics/anonymousId";
import { isHeaderText } from "@tarvik/utils/isHeaderText";

/** Takes over the id that a link brings, by which analytics knows its visitor elsewhere. */
export async function adoptAnonymousId(id: unknown) {
  // It travels with every request.
  if (!isHeaderText(id)) return;
  // Earlier, the restored id would overwrite it.
  await restoreAnonymousId();
  useAnonymousId.getState().setAnonymousId(id);
}
