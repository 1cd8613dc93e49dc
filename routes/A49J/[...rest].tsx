export { RedirectToRoot as default } from "@/shell/redirects/searchRedirects";
