import { useMemo } from "react";
import { useLocalSearchParams } from "expo-router";

type ParamValue = string | number | boolean;
export type RouteParams = Record<string, ParamValue | ParamValue[] | undefined>;

// Only these parameters become numbers. Codes, coupons, phone numbers and ids stay texts, because
// they would lose zeros and plus signs.
const counts = new Set([
  "bags",
  "standardBags",
  "compactBags",
  "oddsizeBags",
  "smallLockers",
  "mediumLockers",
  "largeLockers",
  "extraLargeLockers",
  "rating",
]);
const flags = new Set(["referralModal", "openSupport", "rebook"]);

function parse(key: string, text: string): ParamValue {
  if (counts.has(key) && text.trim() !== "" && Number.isFinite(Number(text))) return Number(text);
  if (flags.has(key) && (text === "true" || text === "false")) return text === "true";
  return text;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

function toQuery({ params: nested, ...own }: Record<string, unknown>) {
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(isRecord(nested) ? nested : own)) {
    for (const item of Array.isArray(value) ? value : [value]) {
      if (item !== undefined && item !== null && item !== "") query.append(key, String(item));
    }
  }
  return query.toString();
}

function fromQuery(text: string) {
  const query = new URLSearchParams(text);
  const params: RouteParams = {};
  for (const key of new Set(query.keys())) {
    const values = query.getAll(key).map((value) => parse(key, value));
    params[key] = values.length > 1 ? values : values[0];
  }
  return params;
}

export const normalizeRouteParams = (raw: Record<string, unknown>) => fromQuery(toQuery(raw));

/**
 * The parameters of the screen's own route. The object stays the same until one of them changes.
 */
export function useRouteParams<Params = RouteParams>() {
  const query = toQuery(useLocalSearchParams());
  const params = useMemo(() => fromQuery(query) as Params, [query]);
  return { params };
}
