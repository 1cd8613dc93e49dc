export { NewsletterUnsubscribeScreen as default } from "@/features/accounts/NewsletterUnsubscribeScreen";
