export { CustomerLayout as default } from "@/shell/layouts/CustomerLayout";
