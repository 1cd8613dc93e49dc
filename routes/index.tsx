export { RouteErrorBoundary as ErrorBoundary } from "@/shell/redirects/RouteErrorBoundary";
export { RedirectToSearch as default } from "@/shell/redirects/searchRedirects";
