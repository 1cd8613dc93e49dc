export { RedirectToSearch as default } from "@/shell/redirects/searchRedirects";
