export { GetHelpScreen as default } from "@/features/reservation-management";
