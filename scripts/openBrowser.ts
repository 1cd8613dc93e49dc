import { chromium, type LaunchOptions } from "@playwright/test";

/** Starts the system's Chromium, or the one that `CHROMIUM_PATH` names. */
export const openBrowser = (options?: LaunchOptions) =>
  chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
    ...options,
  });
