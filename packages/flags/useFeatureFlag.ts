import { type ReaderOptions, useConfigValue } from "./useConfigValue";

interface Options extends ReaderOptions {
  defaultValue?: boolean;
}

/** A remote setting that is on or off. */
export function useFeatureFlag(
  setting: string,
  { defaultValue = false, ...options }: Options = {},
) {
  return useConfigValue({ setting, defaultValue, ...options });
}
