import { ZERO_DECIMAL_CURRENCIES } from "@tarvik/i18n/currency";

// All amounts are in hundredths of the currency's unit, also where it has none.

const READY_AMOUNTS: Partial<Record<string, number[]>> = {
  EUR: [100, 300, 400, 500],
  USD: [100, 200, 300, 400],
  GBP: [100, 200, 300, 400],
};

const SHARES = [5, 10, 15, 20];

const hasDecimals = (currency: string) => !ZERO_DECIMAL_CURRENCIES.includes(currency.toUpperCase());

/** The tips to choose from; none for a stay that cost nothing in a currency without ready ones. */
export function getTipAmounts(currency: string, baseAmount: number): number[] {
  const ready = READY_AMOUNTS[currency];
  if (ready) return ready;
  const unit = hasDecimals(currency) ? 1 : 100;
  const amounts = SHARES.map((share) => Math.round((baseAmount * share) / 100 / unit) * unit);
  return [...new Set(amounts)].filter((amount) => amount > 0);
}

/** Japanese keyboards also type wide digits. */
const toNarrow = (text: string) => text.normalize("NFKC");

/** The hundredths that a typed amount stands for. */
export const toTipAmount = (text: string) =>
  Math.round(Number(toNarrow(text).replace(",", ".") || "0") * 100) || 0;

/** One digit too many is soon typed, and paid. */
export const getLargestTip = (readyAmounts: readonly number[]) =>
  Math.max(0, ...readyAmounts) * 10 || 9_999_900;

/** Whether a field for a tip takes the text. */
export function isTipText(text: string, currency: string, readyAmounts: readonly number[]) {
  const form = hasDecimals(currency) ? /^\d{0,7}([.,]\d{0,2})?$/ : /^\d{0,7}$/;
  return form.test(toNarrow(text)) && toTipAmount(text) <= getLargestTip(readyAmounts);
}

export interface Tip {
  /** "unknown": the request got no answer, so that the money may have moved. */
  status: "accepted" | "sending" | "unknown";
  /** Zero: given on another device, and nobody here knows how much. */
  amount: number;
  /** Tells a request of this run of the app from one that its end cut off. */
  run: string;
}

export type TipResult = "accepted" | "earlier" | "refused" | "unknown";

/** What the back end's answer says; it takes one tip for each booking. */
const toResult = (status: string | null | undefined): TipResult =>
  status === "success" ? "accepted" : status === "already_tipped" ? "earlier" : "refused";

interface Options {
  run: string;
  read: () => Promise<Partial<Record<string, Tip>>>;
  write: (reservationId: string, tip: Tip | undefined) => Promise<void>;
  /** Only one at a time, in a browser in all tabs together. */
  inTurn: <Result>(step: () => Promise<Result>) => Promise<Result>;
  /** Whether an error is the back end's own no. */
  isRefusal: (error: unknown) => boolean;
}

/** One tip for each booking, whatever is pressed and whatever becomes of the replies. */
export function createTips({ run, read, write, inTurn, isRefusal }: Options) {
  return {
    async tip(
      reservationId: string,
      amount: number,
      /** Gives the answer's status. */
      send: () => Promise<string | null | undefined>,
    ): Promise<TipResult> {
      const isFirst = await inTurn(async () => {
        if ((await read())[reservationId]) return false;
        // The note comes first: the app may end while the money is moving.
        await write(reservationId, { status: "sending", amount, run });
        return true;
      });
      if (!isFirst) return "earlier";
      const result = await send().then(toResult, (error) =>
        isRefusal(error) ? "refused" : "unknown",
      );
      const tips: Record<TipResult, Tip | undefined> = {
        accepted: { status: "accepted", amount, run },
        earlier: { status: "accepted", amount: 0, run },
        refused: undefined,
        unknown: { status: "unknown", amount, run },
      };
      const note = () => write(reservationId, tips[result]);
      // What became of the money is noted in any case, if need be out of turn.
      await inTurn(note).catch(note);
      return result;
    },
  };
}
