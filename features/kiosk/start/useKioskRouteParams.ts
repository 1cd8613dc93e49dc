import { type RouteParams, useRouteParams } from "@tarvik/navigation/useRouteParams";
import { isInStorybook } from "@tarvik/utils/storybook";

let read: () => { params: RouteParams } = useRouteParams;

/** The parameters of the tablet's address, which apply to all its bookings. */
export const useKioskRouteParams = () => read();

/** Lets the component gallery set the parameters, as it has no such address. */
export function overrideUseKioskRouteParams(replacement: typeof read) {
  if (isInStorybook()) read = replacement;
}
