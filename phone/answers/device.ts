import type { Sandbox } from "../../sandbox/testing";
import type { Answers } from "../engine/answers";

/** What the native half knows and may do while it answers. */
export interface Device {
  /** Everything that outlives the app, by key. */
  storage: Map<string, string>;
  sandbox: Sandbox;
  /** The address that opened the app. */
  link: string | null;
  /** Tells the app's listeners, as React Native's modules do. */
  emit: (event: string, payload: unknown) => void;
  reportCrash: (error: Error) => void;
  /** For what the system ends together with the app. */
  whenStopped: (end: () => void) => void;
}

/** The person's answer to each question for a permission. */
export const allow = async () => ({
  status: "granted",
  granted: true,
  canAskAgain: true,
  expires: "never",
});

export type AnswerFor = (device: Device) => Answers;
