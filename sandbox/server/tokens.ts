import { createHmac, timingSafeEqual } from "node:crypto";

// The secret never changes, so that apps stay signed in when the sandbox restarts.
const SECRET = "sandbox";

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString("base64url");
const sign = (text: string) => createHmac("sha256", SECRET).update(text).digest("base64url");

export function createToken(claims: Record<string, unknown>): string {
  const text = `${encode({ alg: "HS256", typ: "JWT" })}.${encode(claims)}`;
  return `${text}.${sign(text)}`;
}

/** Returns the claims of a token that was signed here, or else null. */
export function readToken(token: string): Record<string, unknown> | null {
  const [head, body, signature] = token.split(".");
  if (!head || !body || !signature) return null;
  const expected = Buffer.from(sign(`${head}.${body}`));
  const given = Buffer.from(signature);
  if (expected.length !== given.length || !timingSafeEqual(expected, given)) return null;
  return decodeClaims(token);
}

/** Reads the claims of any token without checking its signature. Returns null if that fails. */
export function decodeClaims(token: string): Record<string, unknown> | null {
  try {
    const claims: unknown = JSON.parse(
      Buffer.from(token.split(".")[1] ?? "", "base64url").toString(),
    );
    return claims && typeof claims === "object" ? (claims as Record<string, unknown>) : null;
  } catch {
    return null;
  }
}
