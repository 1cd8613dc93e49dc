// Without this file, the router would take "A49J" for a language and open the tablet's own screens.
export { RedirectFromTablet as default } from "@/shell/redirects/searchRedirects";
