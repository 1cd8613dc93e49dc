/** The reasons why the back end gives no price: the store can't take the booking. */
export enum StoreErrorMessage {
  OutOfCapacity = "out_of_capacity",
  InvalidDates = "invalid_dates",
  StoreIsNotActive = "store_is_not_active",
  StoreIsClosedOnDates = "store_is_closed_on_dates",
  MaxDaysExceeded = "max_days_exceeded",
  MaxDaysInAdvanceExceeded = "max_days_in_advance_exceeded",
  InvalidReservationSource = "invalid_reservation_source",
  PartnershipInfoRequired = "partnership_info_required",
}
