export enum OpeningStatus {
  IsOpenNow = "IS_OPEN_NOW",
  IsOpen = "IS_OPEN",
  IsClosed = "IS_CLOSED",
  IsClosedAtCheckIn = "IS_CLOSED_AT_CHECK_IN",
  IsClosedAtCheckOut = "IS_CLOSED_AT_CHECK_OUT",
  OutOfCapacity = "OUT_OF_CAPACITY",
  MaxDaysExceeded = "MAX_DAYS_EXCEEDED",
  Open24 = "OPEN_24",
}

/** What the back end says about a store for the dates that it was asked for. */
export enum DisplayStatus {
  Closed = "CLOSED",
  ClosedAtCheckIn = "CLOSED_AT_CHECK_IN",
  ClosedAtCheckOut = "CLOSED_AT_CHECK_OUT",
  MaxDaysExceeded = "MAX_DAYS_EXCEEDED",
  Open = "OPEN",
  OutOfCapacity = "OUT_OF_CAPACITY",
}

export const displayStatusToOpeningStatus: Record<DisplayStatus, OpeningStatus> = {
  CLOSED: OpeningStatus.IsClosed,
  OUT_OF_CAPACITY: OpeningStatus.OutOfCapacity,
  MAX_DAYS_EXCEEDED: OpeningStatus.MaxDaysExceeded,
  OPEN: OpeningStatus.IsOpen,
  CLOSED_AT_CHECK_IN: OpeningStatus.IsClosedAtCheckIn,
  CLOSED_AT_CHECK_OUT: OpeningStatus.IsClosedAtCheckOut,
};
