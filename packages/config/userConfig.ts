/* eslint-disable @typescript-eslint/no-require-imports -- an import would stay in every build */
import type { AppConfig } from "./types";

/**
 * The settings for the sandbox, which development builds use, and builds that name a sandbox. In
 * all others, the condition is false at build time, so the bundler leaves them out.
 */
export const USER_config: AppConfig | undefined =
  __DEV__ || process.env.EXPO_PUBLIC_SANDBOX_URL
    ? (require("./sandboxConfig") as typeof import("./sandboxConfig")).sandboxConfig(
        process.env.EXPO_PUBLIC_SANDBOX_URL,
      )
    : undefined;
