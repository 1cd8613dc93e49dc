import { create } from "zustand";

import type { Presented } from "./playedTerminal";

interface PlayedReaderState {
  /** As set on the sandbox's page. */
  reader: "away" | "there" | "updating";
  /** In per cent. */
  battery: number;
  isConnected: boolean;
  /** The payment for which the reader waits. */
  asked?: { amount: number; currency: string; answer: (presented: Presented) => void };
}

/** The state of the simulated card reader. */
export const usePlayedReader = create<PlayedReaderState>(() => ({
  reader: "away",
  battery: 0,
  isConnected: false,
}));

const SEARCH_MS = 30_000;

/** Waits for the reader. Resolves with whether it was found before the search ended. */
export function untilThere() {
  if (usePlayedReader.getState().reader !== "away") return Promise.resolve(true);
  return new Promise<boolean>((resolve) => {
    const end = (isThere: boolean) => {
      clearTimeout(timer);
      stop();
      resolve(isThere);
    };
    const timer = setTimeout(() => end(false), SEARCH_MS);
    const stop = usePlayedReader.subscribe(({ reader }) => reader !== "away" && end(true));
  });
}

export const present = (presented: Presented) =>
  usePlayedReader.getState().asked?.answer(presented);

export function waitForCard(payment: { amount: number; currency: string }) {
  return new Promise<Presented>((resolve) => {
    if (usePlayedReader.getState().reader !== "there") {
      resolve("lost");
      return;
    }
    const answer = (presented: Presented) => {
      usePlayedReader.setState({ asked: undefined });
      resolve(presented);
    };
    usePlayedReader.setState({ asked: { ...payment, answer } });
  });
}
