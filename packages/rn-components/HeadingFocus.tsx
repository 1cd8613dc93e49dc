import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from "react";
import type { Text } from "react-native";

import { focusHeading } from "./focusHeading";

type HeadingListener = (heading: Text, level: number) => void | (() => void);

const pageHeadings: Text[] = [];

function keepPageHeading(heading: Text, level: number) {
  if (level > 1) return;
  pageHeadings.push(heading);
  return () => void pageHeadings.splice(pageHeadings.indexOf(heading), 1);
}

const HeadingContext = createContext<HeadingListener>(keepPageHeading);

/** The headings of the pages that are open, the newest last. */
export const getPageHeadings = (): readonly Text[] => pageHeadings;

/** Used by headings. Tells the components around a heading that it has appeared. */
export function useHeadingRef(level: number | false) {
  const heading = useRef<Text>(null);
  const tell = useContext(HeadingContext);
  useEffect(() => {
    if (level && heading.current) return tell(heading.current, level);
  }, [level, tell]);
  return heading;
}

/**
 * Put this around each step of a process. It moves the focus of screen readers to the step's first
 * heading, even if that appears late.
 */
export function HeadingFocus({ children }: { children: ReactNode }) {
  const tellPage = useContext(HeadingContext);
  const [listener] = useState((): HeadingListener => {
    let found: Text | undefined;
    return (heading, level) => {
      const leavePage = tellPage(heading, level);
      found ??= heading;
      const cancel = found === heading ? focusHeading(heading) : undefined;
      return () => {
        if (found === heading) found = undefined;
        cancel?.();
        leavePage?.();
      };
    };
  });
  return <HeadingContext value={listener}>{children}</HeadingContext>;
}
