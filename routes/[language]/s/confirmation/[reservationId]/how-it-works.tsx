export { CheckInHowItWorksScreen as default } from "@/features/reservation-page/lazyGuideScreens";
