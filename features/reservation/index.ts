export { ChangeBookingModal } from "./ChangeBookingModal";
export { Barcode } from "./code/Barcode";
export { BookingQRCode, useCustomQrCode } from "./code/BookingQRCode";
export { CorneredView } from "./code/CorneredView";
export { QRCode } from "./code/QRCode";
export { useBrightScreen } from "./code/useBrightScreen";
export { ConfirmationScreenCard } from "./ConfirmationScreenCard";
export { CostBreakdown } from "./CostBreakdown";
export { BookingColumn } from "./frame/BookingColumn";
export { OwnerPage } from "./frame/OwnerPage";
export { TitledPage } from "./frame/TitledPage";
export { InteractionItem } from "./InteractionItem";
export { KeptNote } from "./KeptNote";
export {
  getPendingDirectPaymentAmount,
  getReservationPkPassUrl,
  getReservationTagProps,
  getTranslatedCancellationReason,
  isBookingChatEnabled,
  isPaidWithDirectPayment,
  isPartnerAcquiredReservation,
  nonCancelledLockers,
  ReportReason,
} from "./reservationHelpers";
export {
  ReservationManagementProvider,
  useReservationManagement,
} from "./ReservationManagementProvider";
export { AskForHelp, ReservationPending } from "./ReservationPending";
export { ReservationProvider, useMaybeReservation, useReservation } from "./ReservationProvider";
export { ReservationDetails } from "./summary/ReservationDetails";
export {
  ReservationSummaryList,
  ReservationSummaryListItem,
} from "./summary/ReservationSummaryList";
export {
  Bags,
  DirectPaymentsInstructions,
  Lockers,
  ReservationDates,
  StoreDirections,
  StoreLocation,
} from "./summary/summaryRows";
export { useBackToBooking } from "./useBackToBooking";
export { useReservationSupport } from "./useReservationSupport";
export { SHARED_RESERVATION_SOURCE, useSharedReservation } from "./useSharedReservation";
