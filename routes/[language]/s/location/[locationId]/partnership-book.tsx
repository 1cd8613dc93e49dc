export { PartnershipBookingScreen as default } from "@/features/checkout/entries/PartnershipBookingScreen";
