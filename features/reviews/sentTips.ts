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
/** This run's own: they hold even where the device keeps nothing. */
const own: Tips = {};

/** For the screens; nothing until the device has been asked. */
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

/** What became of a booking's tip. One that the app's end cut off may have gone through. */
export function useSentTip(reservationId: string) {
  const tips = useSentTips.useTips();
  const tip = tips?.[reservationId];
  const status = tip?.status === "sending" && tip.run !== run ? "unknown" : tip?.status;
  return { isKnown: tips !== null, amount: tip?.amount, status };
}
