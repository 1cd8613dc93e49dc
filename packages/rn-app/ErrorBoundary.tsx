import { Component, type ComponentType, type ErrorInfo, type ReactNode } from "react";

import { Datadog } from "@tarvik/datadog/datadog";

import { ErrorBoundaryContent } from "./ErrorBoundaryContent";

interface CatchProps {
  children: ReactNode;
  renderFallback: (failure: { error: unknown; resetError: () => void }) => ReactNode;
  onError?: (error: unknown, stack: string | null | undefined) => void;
}

interface CatchState {
  hasFailed: boolean;
  error?: unknown;
}

class Catch extends Component<CatchProps, CatchState> {
  state: CatchState = { hasFailed: false };

  static getDerivedStateFromError(error: unknown): CatchState {
    return { hasFailed: true, error };
  }

  componentDidCatch(error: unknown, info: ErrorInfo) {
    this.props.onError?.(error, info.componentStack);
  }

  resetError = () => this.setState({ hasFailed: false, error: undefined });

  render() {
    if (!this.state.hasFailed) return this.props.children;
    return this.props.renderFallback({ error: this.state.error, resetError: this.resetError });
  }
}

/** Shows the crash screen if the app can't render. */
export function ErrorBoundary({
  children,
  cleanupSkipKeys,
}: {
  children: ReactNode;
  cleanupSkipKeys?: string[];
}) {
  return (
    <Catch
      renderFallback={(failure) => (
        <ErrorBoundaryContent {...failure} cleanupSkipKeys={cleanupSkipKeys} />
      )}
    >
      {children}
    </Catch>
  );
}

/**
 * For a component that the screen can do without. If it crashes, this reports the error and shows
 * `FallbackComponent` instead.
 */
export function BasicErrorBoundary({
  children,
  FallbackComponent,
  expectedPotentialError,
}: {
  children: ReactNode;
  FallbackComponent: ComponentType;
  expectedPotentialError?: string;
}) {
  return (
    <Catch
      onError={(error, stackTrace) =>
        Datadog.addError(error, { expected: expectedPotentialError, handled: true, stackTrace })
      }
      renderFallback={() => <FallbackComponent />}
    >
      {children}
    </Catch>
  );
}
