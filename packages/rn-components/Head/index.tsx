import type { HeadProps } from "./types";

/** Only web pages have a head. */
export function Head(_props: HeadProps) {
  return null;
}
