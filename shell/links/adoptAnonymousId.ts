import { restoreAnonymousId, useAnonymousId } from "@tarvik/analytics/anonymousId";
import { isHeaderText } from "@tarvik/utils/isHeaderText";

/**
 * Takes over the visitor id in a link, so that analytics recognises people who come from another of
 * our sites.
 */
export async function adoptAnonymousId(id: unknown) {
  // Every request sends this id in a header, and would fail with an unfit one.
  if (!isHeaderText(id)) return;
  // Wait until the stored id has been read, or it would overwrite this one.
  await restoreAnonymousId();
  useAnonymousId.getState().setAnonymousId(id);
}
