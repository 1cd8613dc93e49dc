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

/** For a heading: tells what is around it that it has come. */
export function useHeadingRef(level: number | false) {
  const heading = useRef<Text>(null);
  const tell = useContext(HeadingContext);
  useEffect(() => {
    if (level && heading.current) return tell(heading.current, level);
  }, [level, tell]);
  return heading;
}

/** Around each new step: people who hear the app go on at its first heading, however late it comes. */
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
