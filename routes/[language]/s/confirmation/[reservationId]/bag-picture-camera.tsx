export { BagPictureCameraScreen as default } from "@/features/reservation-management";
