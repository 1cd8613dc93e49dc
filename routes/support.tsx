export { RedirectToSupport as default } from "@/shell/redirects/searchRedirects";
