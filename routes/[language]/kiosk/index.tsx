export { KioskRoot as default } from "@/features/kiosk";
// Below the layout, so that the card reader stays connected.
export { RouteErrorBoundary as ErrorBoundary } from "@/shell/redirects/RouteErrorBoundary";
