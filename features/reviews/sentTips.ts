import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { createKeptValue } from "@tarvik/storage/keptValue";
import { onWriteElsewhere } from "@tarvik/storage/otherTabs";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";
import { isRefusal } from "@tarvik/utils/getQueryErrorMessage";

import { createTips, type Tips } from "./tips";

const KEY = PersistencyKeys.SENT_TIPS;

const run = `${Date.now()}-${Math.random()}`;

const kept = createKeptValue<Tips>({ key: KEY, empty: {} });

/** The tips as screens see them. Null until the stored ones have been read. */
const useSentTips = createZustandStore<{ tips: Tips | null }>({
  name: "SentTips",
  initializer: () => ({ tips: null }),
});

async function show(reading: Promise<Tips>) {
  const tips = await reading;
  useSentTips.setState({ tips });
  return tips;
}

onWriteElsewhere(KEY, () => void show(kept.read()));
void show(kept.read());

export const sentTips = createTips({
  run,
  change: (edit) => show(kept.change(edit)),
  isRefusal,
});

/**
 * What became of a booking's tip. If the app ended while sending it, the tip may have gone through,
 * so its status is "unknown".
 */
export function useSentTip(reservationId: string) {
  const tips = useSentTips.useTips();
  const tip = tips?.[reservationId];
  const status = tip?.status === "sending" && tip.run !== run ? "unknown" : tip?.status;
  return { isKnown: tips !== null, amount: tip?.amount, status };
}
