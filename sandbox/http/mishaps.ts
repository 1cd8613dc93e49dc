/** Something that goes wrong on purpose with the next request of an operation. */
export type Mishap = {
  /** The name of the operation, such as "GetReservation". "*" means any. */
  operation: string;
  /**
   * "lose": the request is carried out, but the connection is cut before the reply. "drop": the
   * connection is cut before anything is carried out. "delay": the reply comes after `ms`. "late":
   * the request is carried out only after `ms`, so that a later one can overtake it. "error": the
   * request is refused with `code`. "status": the reply is only the HTTP `status`.
   */
  action: "delay" | "drop" | "error" | "late" | "lose" | "status";
  code?: string;
  ms?: number;
  status?: number;
  /** How many requests this happens to, 1 if absent. */
  times?: number;
  /** How many requests go well before that. */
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
