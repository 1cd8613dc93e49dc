import type { ErrorBoundaryProps } from "expo-router";

import { ErrorBoundaryContent } from "@tarvik/rn-app/ErrorBoundaryContent";

export function RouteErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  // If a screen's code has failed to load, the router never asks for it again. Reload the page
  // instead.
  const isCodeLost = process.env.EXPO_OS === "web" && error.name === "AsyncRequireError";
  const resetError = () => (isCodeLost ? window.location.reload() : void retry());
  return <ErrorBoundaryContent error={error} resetError={resetError} />;
}
