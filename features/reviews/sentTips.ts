import { isRefusal } from "@/features/booking";
import { Datadog } from "@tarvik/datadog/datadog";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { onWriteElsewhere } from "@tarvik/storage/otherTabs";
import { Persistency } from "@tarvik/storage/persistency";
import { inTurn } from "@tarvik/utils/inTurn";

import { createTips, type Tip } from "./tips";

type Tips = Partial<Record<string, Tip>>;

const KEY = "sent_tips";
const PATIENCE_MS = 10_000;

const run = `${Date.now()}-${Math.random()}`;
/** Tips that were sent since the app started. They count even if the device can't store them. */
const own: Tips = {};

/** The tips as screens see them. Null until the stored ones have been read. */
const useSentTips = createZustandStore<{ tips: Tips | null }>({
  name: "SentTips",
  initializer: () => ({ tips: null }),
});

async function read(): Promise<Tips> {
  let kept: Tips = {};
  try {
    kept = JSON.parse((await Persistency.getItem(KEY)) ?? "{}");
  } catch (error) {
    Datadog.addError(error, { store: KEY });
  }
  const tips = { ...kept, ...own };
  useSentTips.setState({ tips });
  return tips;
}

async function write(reservationId: string, tip: Tip | undefined) {
  const tips = await read();
  if (tip) own[reservationId] = tip;
  else delete own[reservationId];
  const next = { ...tips, [reservationId]: tip };
  useSentTips.setState({ tips: next });
  try {
    await Persistency.setItem(KEY, JSON.stringify(next));
  } catch (error) {
    Datadog.addError(error, { store: KEY });
  }
}

onWriteElsewhere(KEY, () => void read());
void read();

export const sentTips = createTips({
  run,
  read,
  write,
  inTurn: (step) => inTurn(KEY, PATIENCE_MS, step),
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
