export { LanguagesScreen as default } from "@/features/accounts/LanguagesScreen";
