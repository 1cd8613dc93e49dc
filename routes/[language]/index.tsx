export { LanguageIndexRedirect as default } from "@/shell/redirects/searchRedirects";
