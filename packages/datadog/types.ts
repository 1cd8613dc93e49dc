/*
 * Describes both sides of monitoring: the facade that the app calls, and the service that the
 * facade drives. A call on the facade is passed on to the service, or waits until the service has
 * started. The facade therefore adds what would be lost by waiting, such as the time of an action,
 * and turns any thrown value into a `ReportedError`.
 */
import type { AppConfig } from "@tarvik/config/types";

export type Fields = Record<string, unknown>;

export interface MonitoringUser {
  id?: string;
  email?: string;
  name?: string;
  phone?: string;
}

/** What the facade needs of a navigation container's reference. */
export interface NavigationContainer {
  /**
   * The facade ignores the result and never removes its listener, so the container should be
   * registered once.
   */
  addListener: (event: "state", listener: () => void) => unknown;
  getCurrentRoute: () => { key: string; name: string } | undefined;
}

export interface DatadogFacade {
  init: (config: AppConfig["datadog"]) => void;
  logger: Record<"info" | "warn" | "error", (message: string, context?: Fields) => void>;
  /**
   * Answers at once from a copy, which is read after the start and again with each view. It is
   * undefined before that, or if the last read failed.
   */
  getSessionId: () => string | undefined;
  registerNavigationContainer: (
    container: NavigationContainer,
    screenName: { current: string | null | undefined },
  ) => void;
  setUser: (user: MonitoringUser) => Promise<void>;
  clearUser: () => Promise<void>;
  getSessionContext: () => Record<string, Fields>;
  /** Adds fields to a named section, which is sent with every later event. */
  addSessionContext: (section: string, fields: Fields) => Promise<void>;
  clearSessionContext: () => void;
  addAction: (name: string, context?: Fields) => Promise<void>;
  addError: (error: unknown, context?: Fields) => Promise<void>;
  /**
   * Has no effect unless monitoring has started, because the service takes its own time for it.
   */
  addTiming: (name: string) => Promise<void>;
  addFeatureFlagEvaluation: (key: string, value: unknown) => Promise<void>;
  /** Returns a function that ends the recording, unless another caller still wants it. */
  startSessionReplayRecording: () => () => void;
  stopSession: () => void;
}

/** The monitoring service's own operations, as thin as its SDK allows. */
export interface MonitoringService {
  start: (config: AppConfig["datadog"]) => Promise<void>;
  log: (level: "info" | "warn" | "error", message: string, context?: Fields) => Promise<void>;
  getSessionId: () => Promise<string | undefined>;
  startView: (key: string, name: string) => Promise<void>;
  setUser: (user: MonitoringUser) => Promise<void>;
  clearUser: () => Promise<void>;
  setAttributes: (attributes: Fields) => Promise<void>;
  removeAttributes: (keys: string[]) => Promise<void>;
  /**
   * `at` is `Date.now()` from the moment of the report, since the call may be sent much later.
   */
  addAction: (name: string, context: Fields | undefined, at: number) => Promise<void>;
  addError: (error: ReportedError, context: Fields | undefined, at: number) => Promise<void>;
  addTiming: (name: string) => Promise<void>;
  addFeatureFlagEvaluation: (key: string, value: unknown) => Promise<void>;
  startReplay: () => Promise<void>;
  stopReplay: () => Promise<void>;
  stopSession: () => Promise<void>;
}

export interface ReportedError {
  message: string;
  stack: string;
  fingerprint?: string;
}
