import type { ErrorBoundaryProps } from "expo-router";

import { ErrorBoundaryContent } from "@tarvik/rn-app/ErrorBoundaryContent";

export function RouteErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  // The router never asks again for code that was lost: only the page itself can.
  const isCodeLost = process.env.EXPO_OS === "web" && error.name === "AsyncRequireError";
  const resetError = () => (isCodeLost ? window.location.reload() : void retry());
  return <ErrorBoundaryContent error={error} resetError={resetError} />;
}
