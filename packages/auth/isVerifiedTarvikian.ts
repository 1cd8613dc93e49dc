import { Config } from "@tarvik/config/config";

interface Person {
  email?: string | null;
  emailVerified?: boolean | null;
}

/** Staff see developer options in store builds. */
export function isVerifiedTarvikian(user?: Person | null) {
  return Boolean(user?.emailVerified && user.email?.endsWith(`@${Config.staffEmailDomain}`));
}
