import { Config } from "@tarvik/config/config";

export function getMarketingURL({ language, path }: { language?: string; path: string }) {
  const prefix = language ? `/${language}` : "";
  const separator = /^[#?/]/.test(path) ? "" : "/";
  const fullPath = `${prefix}${separator}${path}`.replace(/\/$/, "");
  return { url: Config.apps.customer + fullPath, path: fullPath };
}
