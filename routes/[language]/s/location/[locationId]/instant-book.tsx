export { InstantBookingScreen as default } from "@/features/checkout/entries/InstantBookingScreen";
