export { EditProfileScreenScreen as default } from "@/features/accounts/EditProfileScreen";
