import { useQuery } from "@tanstack/react-query";
import { useEffect } from "react";

import { useRemoteSettings } from "./ConfigCatProvider";
import { type FlagUser, toSettingUser } from "./flagUser";
import { trackExperimentOnce } from "./trackExperimentOnce";
import type { SettingValue } from "./types";
import { useFeatureFlagOverrides } from "./useFeatureFlagOverrides";
import { useFeatureFlagUserMatchers } from "./useFeatureFlagUserMatchers";

export interface ReaderOptions {
  /** Evaluates without the signed-in user's e-mail address. */
  ignoreUser?: boolean;
  customUserMatchers?: FlagUser["custom"];
}

interface Options<Value> extends ReaderOptions {
  setting: string;
  defaultValue: Value;
  /** Evaluates the setting for this user instead of the app's own. */
  user?: FlagUser;
}

/** Widens a literal default, so that `false` can be read as `true`. */
type Widened<Value> = Value extends boolean
  ? boolean
  : Value extends string
    ? string
    : Value extends number
      ? number
      : Value;

/**
 * Reads a remote setting: a developer's override, else the service's value, else the default. Also
 * returns whether the service has answered or failed, and the error if it has failed.
 */
export function useConfigValue<Value extends SettingValue | undefined>({
  setting,
  defaultValue,
  user,
  ignoreUser = false,
  customUserMatchers,
}: Options<Value>): [value: Widened<Value>, isLoaded: boolean, error: Error | null] {
  const settings = useRemoteSettings();
  const matchers = useFeatureFlagUserMatchers();
  const settingUser = toSettingUser(
    user ?? {
      ...matchers,
      email: ignoreUser ? undefined : matchers.email,
      custom: { ...matchers.custom, ...customUserMatchers },
    },
  );

  const { data, isPending, isSuccess, isPlaceholderData, error } = useQuery({
    queryKey: ["ConfigCat", setting, settingUser],
    queryFn: () => settings.getValue(setting, settingUser),
    networkMode: "offlineFirst",
    // A sign-in loads the value again. Until it arrives, screens keep the old one.
    placeholderData: (previous, query) => (query?.queryKey[1] === setting ? previous : undefined),
  });
  const override = useFeatureFlagOverrides((state) => state.flagOverrides[setting]);
  const value = (override ?? data ?? defaultValue) as Widened<Value>;

  const isAnswered = isSuccess && !isPlaceholderData;
  useEffect(() => {
    if (isAnswered) trackExperimentOnce({ setting, value });
  }, [isAnswered, setting, value]);

  return [value, !isPending, error];
}
