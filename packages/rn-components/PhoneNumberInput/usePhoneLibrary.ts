import { useEffect, useState } from "react";

import { phoneLibrary } from "./phoneLibrary";

const RETRY_MS = 2000;

/**
 * Returns the library that knows the phone numbers of all countries, or nothing until it is loaded.
 */
export function usePhoneLibrary() {
  const [library, setLibrary] = useState(phoneLibrary.current);
  useEffect(() => {
    if (library) return;
    let timer: ReturnType<typeof setTimeout>;
    let gone = false;
    const load = () =>
      phoneLibrary.load().then(
        (loaded) => !gone && setLibrary(loaded),
        () => {
          if (!gone) timer = setTimeout(load, RETRY_MS);
        },
      );
    load();
    return () => {
      gone = true;
      clearTimeout(timer);
    };
  }, [library]);
  return library;
}
