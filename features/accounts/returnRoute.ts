import { AppRoute, type AppRoutePath, isAppRouteName } from "@tarvik/navigation/appRoute";

type Params = Record<string, unknown>;

interface Target {
  pathname: AppRoutePath;
  params: Params;
}

/** A sign-in page as the target would ask somebody who is signed in to sign in. */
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

/** What a path gives a template's placeholders, or nothing when it isn't one of that template's. */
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
  // Links leave the language out.
  const isBare = segments[0] === "s" || segments[0] === "kiosk";
  const full = isBare ? ["en", ...segments] : segments;
  if (!/^[a-z]{2}$/.test(full[0] ?? "")) return undefined;

  // A fixed path goes before one with a placeholder in the same place.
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
 * The screen that a route parameter asks to return to. Anybody can write a link, so only places in
 * the app count: a route's name, its template as far as the parameters fill it, or a path.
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
