import { Redirect, useGlobalSearchParams, usePathname } from "expo-router";
import type { Href } from "expo-router";

import { useLocale } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { replacePathParams } from "@tarvik/navigation/replacePathParams";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { NotFoundScreen } from "@tarvik/rn-app/NotFoundScreen";

import { toInAppPath } from "../links/inAppPath";
import { NotFoundPicture } from "./NotFoundPicture";

const hasPlaceholder = (path: string) => path.includes("[") && path.includes("]");

/** If no route matches a path, returns the one that was probably meant, or nothing. */
export function repairPath(path: string, params: Record<string, unknown>, language: string) {
  if (hasPlaceholder(path)) {
    const filled = replacePathParams(path, params);
    if (!hasPlaceholder(filled)) return toInAppPath(filled);
  }
  return path === "/s" || path.startsWith("/s/") ? `/${language}${path}` : undefined;
}

export function NotFound() {
  const path = usePathname();
  const { "not-found": _segments, ...rest } = useGlobalSearchParams();
  const { language } = useLocale();
  const navigation = useMainNavigation();
  const params = { ...rest, language };

  const repaired = repairPath(path, params, language);
  if (repaired) return <Redirect href={{ pathname: repaired, params } as unknown as Href} />;
  return (
    <NotFoundScreen
      btnOnPress={() => navigation.reset({ routes: [{ name: AppRoute.Search }] })}
      image={<NotFoundPicture />}
    />
  );
}
