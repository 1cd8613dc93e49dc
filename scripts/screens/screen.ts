import type { Page } from "@playwright/test";

import type { ControlRequest } from "../../sandbox/http/control";
import type { SampleName } from "../../sandbox/server/sampleBookings";
import type { Sandbox } from "../../sandbox/testing";

/** Somebody before the screen; texts are given in English, whatever the screen speaks. */
export interface Visitor {
  page: Page;
  sandbox: Sandbox;
  press: (text: string) => Promise<void>;
  fill: (label: string, value: string) => Promise<void>;
  see: (text: string) => Promise<void>;
  /** To the last of these texts. */
  scrollTo: (text: string) => Promise<void>;
}

export interface Screen {
  name: string;
  /** Without the language; "ID" stands for the sample booking. */
  path: string;
  query?: Record<string, string>;
  sample?: SampleName;
  /** Set after the booking was made: states that no customer's way leads to. */
  fields?: object;
  /** Opens the sample's link without having made the booking. */
  isStranger?: boolean;
  isSignedIn?: boolean;
  /** A store's tablet. */
  isTablet?: boolean;
  /** Hasn't been asked about cookies yet. */
  isNew?: boolean;
  control?: ControlRequest;
  /** Also pictured while its answers are on their way, and when none come. */
  waits?: boolean;
  /** What is pressed before the picture is taken. */
  steps?: (visitor: Visitor) => Promise<unknown>;
}
