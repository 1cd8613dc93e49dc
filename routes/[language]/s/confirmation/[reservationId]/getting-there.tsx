export { GettingThereScreen as default } from "@/features/reservation-page/lazyGuideScreens";
