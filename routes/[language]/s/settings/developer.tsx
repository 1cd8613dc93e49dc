export { DeveloperScreen as default } from "@/features/accounts/developer/DeveloperScreen";
