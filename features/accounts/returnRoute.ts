import { AppRoute, type AppRoutePath, isAppRouteName } from "@tarvik/navigation/appRoute";

type Params = Record<string, unknown>;

interface Target {
  pathname: AppRoutePath;
  params: Params;
}

/** After signing in, nobody may be led to a sign-in page: it would ask them to sign in again. */
const NOT_TO_RETURN_TO: string[] = [AppRoute.Login, AppRoute.BookingLogin, AppRoute.NotFound];

const templates = Object.values(AppRoute).filter((path) => !NOT_TO_RETURN_TO.includes(path));

const placeholderOf = (segment: string) => /^\[(\w+)\]$/.exec(segment)?.[1];

function decode(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return "";
  }
}

/**
 * Returns a path's values for the placeholders of a template, or nothing if the path doesn't fit.
 */
function matchPath(segments: string[], template: string): Params | undefined {
  const parts = template.split("/").slice(1);
  if (parts.length !== segments.length) return undefined;
  const params: Params = {};
  for (const [index, part] of parts.entries()) {
    const segment = segments[index] ?? "";
    const name = placeholderOf(part);
    if (!name && part !== segment) return undefined;
    if (!name) continue;
    const value = decode(segment);
    if (!value || value === "." || value === ".." || /[/\\]/.test(value)) return undefined;
    params[name] = value;
  }
  return params;
}

function resolvePath(path: string): Target | undefined {
  const [pathname = "", query = ""] = path.split("#")[0]!.split(/\?(.*)/s);
  const segments = pathname.split("/").slice(1);
  // Links may leave out the language.
  const isBare = segments[0] === "s" || segments[0] === "kiosk";
  const full = isBare ? ["en", ...segments] : segments;
  if (!/^[a-z]{2}$/.test(full[0] ?? "")) return undefined;

  // Try fixed paths first, because a template with a placeholder would match them, too.
  const byPlaceholders = [...templates].sort((a, b) => a.split("[").length - b.split("[").length);
  for (const template of byPlaceholders) {
    const found = matchPath(full, template);
    if (!found) continue;
    const { language: _, ...own } = found;
    return {
      pathname: template,
      params: { ...Object.fromEntries(new URLSearchParams(query)), ...own },
    };
  }
  return undefined;
}

/**
 * The screen to return to, as the `returnRoute` parameter names it. Anybody can write a link, so it
 * may only lead to places in the app. It is a route's name, a route's template whose placeholders
 * are in `params`, or a path.
 */
export function resolveReturnRoute(value: unknown, params: Params = {}): Target | undefined {
  if (typeof value !== "string") return undefined;
  const template = isAppRouteName(value)
    ? AppRoute[value]
    : templates.find((path) => path === value);
  if (!template) return value.startsWith("/") ? resolvePath(value) : undefined;
  if (!templates.includes(template)) return undefined;
  const isFilled = template
    .split("/")
    .map(placeholderOf)
    .every((name) => !name || name === "language" || Boolean(params[name]));
  return isFilled ? { pathname: template, params: {} } : undefined;
}
