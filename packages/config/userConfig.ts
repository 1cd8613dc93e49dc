/* eslint-disable @typescript-eslint/no-require-imports -- an import would stay in every build */
import type { AppConfig } from "./types";

/**
 * A development build, or one that names a sandbox, runs on the local back end. In any other
 * build the condition is false at build time and the bundler leaves the record out.
 */
export const USER_config: AppConfig | undefined =
  __DEV__ || process.env.EXPO_PUBLIC_SANDBOX_URL
    ? (require("./sandboxConfig") as typeof import("./sandboxConfig")).sandboxConfig(
        process.env.EXPO_PUBLIC_SANDBOX_URL,
      )
    : undefined;
