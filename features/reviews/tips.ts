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

/** The hundredths that a typed amount stands for. */
export const toTipAmount = (text: string) =>
  Math.round(Number(text.replace(",", ".") || "0") * 100) || 0;

/** Whether a field for a tip takes the text. One digit too many is soon typed, and paid. */
export function isTipText(text: string, currency: string, readyAmounts: readonly number[]) {
  const form = hasDecimals(currency) ? /^\d{0,7}([.,]\d{0,2})?$/ : /^\d{0,7}$/;
  if (!form.test(text)) return false;
  const largest = Math.max(0, ...readyAmounts);
  return largest ? toTipAmount(text) <= largest * 10 : text.replace(/\D.*/, "").length <= 5;
}

export interface Tip {
  /** "unknown": the request got no answer, so that the money may have moved. */
  status: "accepted" | "sending" | "unknown";
  amount: number;
  /** Tells a request of this run of the app from one that its end cut off. */
  run: string;
}

export type TipResult = "accepted" | "earlier" | "refused" | "unknown";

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
      send: () => Promise<{ isAccepted: boolean }>,
    ): Promise<TipResult> {
      const isFirst = await inTurn(async () => {
        if ((await read())[reservationId]) return false;
        // The note comes first: the app may end while the money is moving.
        await write(reservationId, { status: "sending", amount, run });
        return true;
      });
      if (!isFirst) return "earlier";
      const status = await send().then(
        ({ isAccepted }) => (isAccepted ? "accepted" : "refused"),
        (error) => (isRefusal(error) ? "refused" : "unknown"),
      );
      const note = () =>
        write(reservationId, status === "refused" ? undefined : { status, amount, run });
      // What became of the money is noted in any case, if need be out of turn.
      await inTurn(note).catch(note);
      return status;
    },
  };
}
