export { ReferralScreen as default } from "@/features/accounts/referral/ReferralScreen";
