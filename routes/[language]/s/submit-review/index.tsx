export { SubmitReview as default } from "@/features/reviews";
