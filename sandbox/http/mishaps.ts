/** Something that goes wrong on purpose with the next request of an operation. */
export type Mishap = {
  /** As in the documents ("GetReservation"); "*" is any. */
  operation: string;
  /**
   * "lose": carried out, but the connection is cut before the reply. "drop": cut before anything
   * is carried out. "delay": answered after `ms`. "late": carried out only after `ms`, so that requests can
   * overtake each other. "error": refused with `code`. "status": a bare
   * HTTP `status`.
   */
  action: "delay" | "drop" | "error" | "late" | "lose" | "status";
  code?: string;
  ms?: number;
  status?: number;
  /** How many requests it meets; 1 when absent. */
  times?: number;
  /** How many requests it lets pass before. */
  skip?: number;
};

export function takeMishap(mishaps: Mishap[], operation: string): Mishap | null {
  const mishap = mishaps.find((each) => each.operation === operation || each.operation === "*");
  if (!mishap) return null;
  if (mishap.skip) {
    mishap.skip -= 1;
    return null;
  }
  mishap.times = (mishap.times ?? 1) - 1;
  if (mishap.times <= 0) mishaps.splice(mishaps.indexOf(mishap), 1);
  return mishap;
}
