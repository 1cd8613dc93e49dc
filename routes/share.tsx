export { RedirectToStoreDetails as default } from "@/shell/redirects/searchRedirects";
