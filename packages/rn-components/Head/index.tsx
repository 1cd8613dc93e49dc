import type { HeadProps } from "./types";

/** The page head exists only in browsers. */
export function Head(_props: HeadProps) {
  return null;
}
