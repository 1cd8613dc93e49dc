/** For tests that render a screen without a navigator. Each screen is a new visit. */
export { useId as useRouteKey } from "react";
