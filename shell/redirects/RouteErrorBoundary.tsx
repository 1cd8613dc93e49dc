import type { ErrorBoundaryProps } from "expo-router";

import { ErrorBoundaryContent } from "@tarvik/rn-app/ErrorBoundaryContent";

export function RouteErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  return <ErrorBoundaryContent error={error} resetError={() => void retry()} />;
}
