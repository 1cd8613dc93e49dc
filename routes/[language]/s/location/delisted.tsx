export { StoreDelistedScreen as default } from "@/features/checkout/entries/StoreDelistedScreen";
