import type { Page } from "@playwright/test";

import type { ControlRequest } from "../../sandbox/http/control";
import type { SampleName } from "../../sandbox/server/sampleBookings";
import type { Sandbox } from "../../sandbox/testing";

/** Somebody who uses the screen. Pass texts in English, whatever language the screen is in. */
export interface Visitor {
  page: Page;
  sandbox: Sandbox;
  press: (text: string) => Promise<void>;
  fill: (label: string, value: string) => Promise<void>;
  see: (text: string) => Promise<void>;
  /** If the text stands there several times, this scrolls to the last one. */
  scrollTo: (text: string) => Promise<void>;
}

export interface Screen {
  name: string;
  /** Leave out the language. "ID" stands for the id of the sample booking. */
  path: string;
  query?: Record<string, string>;
  sample?: SampleName;
  /** Fields of the sample booking to change, for states that customers can't bring about. */
  fields?: object;
  /** Opens the booking without the proof that it is theirs, as people do who were sent its link. */
  isStranger?: boolean;
  isSignedIn?: boolean;
  /** Shows the screen on a store's tablet. */
  isTablet?: boolean;
  /** Only narrow windows have this. Wide ones show it on the page itself. */
  isNarrow?: boolean;
  /** The visitor hasn't answered the question about cookies yet. */
  isNew?: boolean;
  control?: ControlRequest;
  /** Take two more pictures: while the answers are loading, and after they have failed. */
  waits?: boolean;
  /** What to do before the picture is taken. */
  steps?: (visitor: Visitor) => Promise<unknown>;
}
