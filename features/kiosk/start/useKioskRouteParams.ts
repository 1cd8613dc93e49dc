import { type RouteParams, useRouteParams } from "@tarvik/navigation/useRouteParams";
import { isInStorybook } from "@tarvik/utils/storybook";

let read: () => { params: RouteParams } = useRouteParams;

/** What the tablet's address says of its bookings. */
export const useKioskRouteParams = () => read();

/** For the component gallery, which has no such address. */
export function overrideUseKioskRouteParams(replacement: typeof read) {
  if (isInStorybook()) read = replacement;
}
