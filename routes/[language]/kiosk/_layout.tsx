export { KioskLayout as default } from "@/features/kiosk";
