import { isObject } from "@tarvik/utils/isObject";

const FILTERED = "[FILTERED]";

type Data = Record<string, unknown>;

interface Options {
  data: Data;
  /** Exact names of further keys to mask. */
  sensitiveFields?: readonly string[];
  maxArrayLength?: number;
  maxDepth?: number;
  currentDepth?: number;
}

/**
 * Masks each key whose name contains one of these, in any letter case: credentials, and how to
 * reach a person.
 */
const SENSITIVE_WORDS = /email|password|secret|token|nonce|phone|verification_?code/i;

/**
 * Masks each key that has exactly this name: what opens a booking, a locker or an account, and who
 * a person is.
 */
const SENSITIVE_NAMES = new Set([
  "jwt",
  "pin",
  "reservationCode",
  "customQrCode",
  "dropOffCode",
  "pickupCode",
  "deepLink",
  "firstName",
  "lastName",
  "fullName",
  // A gift code is money until somebody redeems it.
  "couponCode",
  // It contains the variables of a query.
  "cacheKey",
]);

/** Credentials in the query of an address. */
const SENSITIVE_PARAMETERS =
  /([?&][^=&#]*(?:nonce|token|email|phone|verification_?code)[^=&#]*=)[^&#]*/gi;

/** Errors and dates are logged as they are, not field by field. */
const isRecord = (value: unknown): value is Data =>
  isObject(value) && !(value instanceof Error) && typeof value.toJSON !== "function";

/** Makes a copy that is safe and short enough to log. */
export function cleanDataForLogging({ data, ...options }: Options): Data {
  return Object.fromEntries(
    Object.entries(data).map(([key, value]) => {
      const isSensitive =
        SENSITIVE_WORDS.test(key) ||
        SENSITIVE_NAMES.has(key) ||
        options.sensitiveFields?.includes(key);
      return [key, isSensitive ? FILTERED : cleanValue(value, options)];
    }),
  );
}

function cleanValue(value: unknown, options: Omit<Options, "data">): unknown {
  const { maxArrayLength = 10, maxDepth = 4, currentDepth = 1 } = options;
  if (currentDepth >= maxDepth) return "[REACHED MAX DEPTH]";
  if (Array.isArray(value)) {
    const omitted = value.length - maxArrayLength;
    const kept = value
      .slice(0, maxArrayLength)
      .map((element) =>
        isRecord(element)
          ? cleanDataForLogging({ ...options, data: element, currentDepth: 0 })
          : cleanValue(element, options),
      );
    return omitted > 0 ? [...kept, `[OMITTED ${omitted} OTHER ITEMS]`] : kept;
  }
  if (isRecord(value)) {
    return cleanDataForLogging({ ...options, data: value, currentDepth: currentDepth + 1 });
  }
  return typeof value === "string" ? value.replace(SENSITIVE_PARAMETERS, `$1${FILTERED}`) : value;
}
