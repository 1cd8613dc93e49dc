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
      /** Replaces the whole history with these screens, and shows the last one. */
      reset({ routes }: { routes: { name: string; params?: NavigationParams }[] }) {
        logNavigation("reset", { routes });
        if (router.canDismiss()) router.dismissAll();
        for (const [index, { name, params }] of routes.entries()) {
          warnAboutObjects(`reset > push (${name})`, params);
          if (index === 0) router.replace(href({ pathname: name, params }));
          else router.push(href({ pathname: name, params }));
        }
      },
      /**
       * Call this at the end of several steps, such as a checkout. It shows the last of these
       * screens. From there, Back leads to the ones before it, and never into the steps. In
       * browsers only the last two count.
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
        // Wait until the first one is done. Otherwise the browser would take both for one step, and
        // keep the current screen in its history.
        const stop = container.addListener("state", () => {
          stop();
          setTimeout(() => router.push(href(last)));
        });
        router.replace(href(below));
      },
      /**
       * Goes back to that screen if it is in the history, and gives it these parameters. If it
       * isn't, it replaces the current screen.
       */
      returnTo(pathname: string, params?: NavigationParams) {
        logNavigation("returnTo", { pathname, params });
        warnAboutObjects("returnTo", params);
        router.dismissTo(href({ pathname, params }));
      },
      /**
       * Opens a tab. If it is in the history, this goes back to it, so that no tab is there twice.
       */
      switchTo(pathname: string) {
        logNavigation("switchTo", { pathname });
        const open = navigation.getState()?.routes ?? [];
        if (open.some(({ name }) => toCustomerTemplate(name) === pathname)) {
          router.dismissTo(href({ pathname }));
        } else router.navigate(href({ pathname }));
      },
      /** Changes parameters of the current route. An empty text counts as "not set". */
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

/** Use only this to move between screens: it adds the interface's language to every path. */
export const useMainNavigation = () => read();

/** For the component gallery, where there is nowhere to go. */
export function overrideUseMainNavigation(replacement: typeof read) {
  if (isInStorybook()) read = replacement;
}
