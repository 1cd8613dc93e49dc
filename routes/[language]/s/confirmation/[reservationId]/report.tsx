export { ReportScreen as default } from "@/features/reservation-management/help/ReportScreen";
