export { LanguageLayout as default } from "@/shell/layouts/LanguageLayout";
