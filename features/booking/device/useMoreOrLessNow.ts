import { useState } from "react";

import { DateTime, toISO } from "@tarvik/utils/dateTime";

/** Now, floored to five minutes and kept, so that repeated renders ask for the same moment. */
export function useMoreOrLessNow() {
  const [now] = useState(() => {
    const moment = DateTime.now();
    return toISO(
      moment.set({ minute: moment.minute - (moment.minute % 5), second: 0, millisecond: 0 }),
    );
  });
  return now;
}
