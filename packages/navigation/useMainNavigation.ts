import { useMemo } from "react";
import { useNavigation, useNavigationContainerRef, useRouter } from "expo-router";
import type { Href } from "expo-router";

import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { isInStorybook } from "@tarvik/utils/storybook";

import { toCustomerTemplate } from "./appRoute";

export type NavigationParams = Record<string, unknown>;

interface Target {
  pathname: string;
  params?: NavigationParams;
}

function logNavigation(operation: string, context: Record<string, unknown>) {
  if (Config.devMode) Datadog.logger.info(`[useMainNavigation] ${operation}`, context);
}

function warnAboutObjects(operation: string, params?: NavigationParams) {
  if (!Config.devMode || !params) return;
  const keys = Object.keys(params).join(",");
  for (const value of Object.values(params)) {
    if (typeof value === "object" && value !== null) {
      Datadog.logger.warn(
        `[useMainNavigation] Called "${operation}" with object params (${keys})`,
        { params },
      );
    }
  }
}

const toText = (value: unknown) => (value === null || value === undefined ? "" : String(value));

function useRouterNavigation() {
  const router = useRouter();
  const navigation = useNavigation();
  const { language } = useLocale();
  const container = useNavigationContainerRef();

  return useMemo(() => {
    const href = ({ pathname, params }: Target) =>
      ({ pathname, params: { ...params, language } }) as Href;

    return {
      getState: () => navigation.getState(),
      canGoBack: () => router.canGoBack(),
      goBack: () => router.back(),
      navigate(pathname: string, params?: NavigationParams) {
        logNavigation("navigate", { pathname, params });
        warnAboutObjects("navigate", params);
        router.navigate(href({ pathname, params }));
      },
      replace({ pathname, params }: Target) {
        logNavigation("replace", { pathname, params });
        warnAboutObjects("replace", params);
        router.replace(href({ pathname, params }));
      },
      /** Leaves only these screens in the history; the last one shows. */
      reset({ routes }: { routes: { name: string; params?: NavigationParams }[] }) {
        logNavigation("reset", { routes });
        if (router.canDismiss()) router.dismissAll();
        for (const [index, { name, params }] of routes.entries()) {
          warnAboutObjects(`reset (${name})`, params);
          if (index === 0) router.replace(href({ pathname: name, params }));
          else router.push(href({ pathname: name, params }));
        }
      },
      /**
       * Ends a way through several screens: from the last of these, Back leads to those before it and
       * not into that way. Browsers get the last two.
       */
      endWith(...targets: [Target, Target, ...Target[]]) {
        logNavigation("endWith", { targets });
        if (process.env.EXPO_OS !== "web") {
          if (router.canDismiss()) router.dismissAll();
          const [first, ...others] = targets;
          router.replace(href(first));
          for (const target of others) router.push(href(target));
          return;
        }
        const [below, last] = targets.slice(-2) as [Target, Target];
        // At once, the two would be one step for the browser, which keeps the current screen below it.
        const stop = container.addListener("state", () => {
          stop();
          setTimeout(() => router.push(href(last)));
        });
        router.replace(href(below));
      },
      /**
       * Back to that screen where it stands in the history, with these parameters; else in place
       * of the current one.
       */
      returnTo(pathname: string, params?: NavigationParams) {
        logNavigation("returnTo", { pathname, params });
        warnAboutObjects("returnTo", params);
        router.dismissTo(href({ pathname, params }));
      },
      /** For tabs: one that is open is returned to, so that each stands once in the history. */
      switchTo(pathname: string) {
        logNavigation("switchTo", { pathname });
        const open = navigation.getState()?.routes ?? [];
        if (open.some(({ name }) => toCustomerTemplate(name) === pathname)) {
          router.dismissTo(href({ pathname }));
        } else router.navigate(href({ pathname }));
      },
      /** Writes parameters of the current route; an empty text counts as "not set" for readers. */
      setParams(params: NavigationParams) {
        if (!container.isReady()) return;
        warnAboutObjects("setParams", params);
        router.setParams(
          Object.fromEntries(Object.entries(params).map(([key, value]) => [key, toText(value)])),
        );
      },
    };
  }, [router, navigation, language, container]);
}

export type MainNavigation = ReturnType<typeof useRouterNavigation>;

let read: () => MainNavigation = useRouterNavigation;

/** The one way to move between screens: every path gets the language of the interface. */
export const useMainNavigation = () => read();

/** For the component gallery, where there is nowhere to go. */
export function overrideUseMainNavigation(replacement: typeof read) {
  if (isInStorybook()) read = replacement;
}
